#include "playsets/kestrow/pitstop/wash/WashHose.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace Kestrow::PitStop::Wash {

void WashHose::Declare(ClassBuilder& c) {
  c.Field("NozzleAttach", &WashHose::m_NozzleAttach);
  c.Field("EndAttach", &WashHose::m_EndAttach);
  c.Field("CurveResolution", &WashHose::m_CurveResolution);
}

void WashHose::OnCreate() {
  m_HosePath.AddCurve(CubicBezierCurve());
  m_HosePath.AddCurve(CubicBezierCurve());
}

void WashHose::OnLateFrame() {
  UpdatePathPositions();
  UpdateMesh();
}

void WashHose::MovePoint(PathPoint point, Vector2 position) {
  m_HosePath.MovePoint(static_cast<int>(point), position);
}

void WashHose::UpdatePathPositions() {
  const Vector2 nozzle = m_NozzleAttach->GetPosition().XY(), end = m_EndAttach->GetPosition().XY();
  const Vector2 mid = (nozzle + end) / 2;
  // Zero where the two ends meet.
  const Vector2 way = (end - nozzle).Normalized();
  const float length = Vector2::Distance(nozzle, end);

  const Vector2 endAngle = end - Vector2(0, std::min({0.25f, 0.125f * length, end.Y - mid.Y}));
  Vector2 midAngle = nozzle + way * (0.375f * length) + Vector2(-way.Y, way.X) * way.X;
  midAngle.Y = std::min(midAngle.Y, endAngle.Y);

  // The ends and the joint come first, as they take their handles along.
  MovePoint(PathPoint::Nozzle, nozzle);
  MovePoint(PathPoint::End, end);
  MovePoint(PathPoint::Mid, mid);
  MovePoint(PathPoint::EndAngle, endAngle);
  MovePoint(PathPoint::MidAngleLower, midAngle);
  MovePoint(PathPoint::NozzleAngle, m_NozzleAttach->PointToScene({0, 0.125f * length}).XY());
}

void WashHose::UpdateMesh() {
  m_Line->SetPoints({});
  const std::vector<Vector2>& points = m_Line->GetPoints();
  for (const BezierCurve& curve : m_HosePath.GetCurves()) {
    m_Samples.Sample(curve, m_CurveResolution);
    for (Vector2 sample : m_Samples) {
      const Vector2 point = GetTransform().PointFromScene(sample).XY();
      if (points.empty() || !point.IsNear(points.back())) m_Line->AddPoint(point);
    }
  }
}

}  // namespace Kestrow::PitStop::Wash

ENGINE_CLASS(Kestrow::PitStop::Wash::WashHose)
