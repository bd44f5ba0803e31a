/*
 * Works out a path of two cubic curves between the nozzle and the end in each late frame, and
 * hands its samples to the line if there is one. UpdateObjects draws the same path with pooled
 * joints and segments; it does not move the path, so it shows what the last late frame left.
 */
#include "playsets/kestrow/pitstop/wash/WashHose.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace Kestrow::PitStop::Wash {

void WashHose::Declare(ClassBuilder& c) {
  c.Field("NozzleAttach", &WashHose::m_NozzleAttach);
  c.Field("EndAttach", &WashHose::m_EndAttach);
  c.Field("CurveResolution", &WashHose::m_CurveResolution);
  c.Field("SampleHoseSegment", &WashHose::m_SampleHoseSegment);
  c.Field("SampleHoseJoint", &WashHose::m_SampleHoseJoint);
  c.Field("Thickness", &WashHose::m_Thickness);
  c.Method("UpdateObjects", &WashHose::UpdateObjects);
}

void WashHose::OnCreate() {
  // Two joined curves have the seven points that PathPoint numbers. MovePoint passes those values
  // on as indices, so their order must stay that of the path.
  m_HosePath.AddCurve(CubicBezierCurve());
  m_HosePath.AddCurve(CubicBezierCurve());
}

void WashHose::OnLateFrame() {
  UpdatePathPositions();
  if (m_Line) UpdateMesh();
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

  // With the nozzle at (0, 0) and the end at (4, 3) the length is 5, and 0.25 is the least of
  // 0.25, 0.625 and 1.5: the handle lies at (4, 2.75). The third limit keeps it from going below
  // the height of mid.
  const Vector2 endAngle = end - Vector2(0, std::min({0.25f, 0.125f * length, end.Y - mid.Y}));
  // The sideways part grows with way.X, so a level hose arches most and an upright one not at all.
  // Its y is way.X squared, so the arch never points down.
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
      // Both curves touch Mid, and a point that repeats the last one is left out. The test needs
      // points to be the line's own list, which grows with AddPoint.
      if (points.empty() || !point.IsNear(points.back())) m_Line->AddPoint(point);
    }
  }
}

void WashHose::UpdateObjects() {
  constexpr int MaxPoolSize = 100;
  if (!m_JointPool) {
    SceneObject& root = GetSceneObject().GetRoot();
    m_SegmentPool = CreatePool({&m_SampleHoseSegment, 1}, MaxPoolSize, root);
    m_JointPool = CreatePool({&m_SampleHoseJoint, 1}, MaxPoolSize, root);
  }
  int joints = 0, segments = 0;
  auto place = [&](SceneObjectPool& pool, int index, Vector2 position, float angle, Vector2 scale) {
    if (index >= pool.GetActiveCount()) pool.SetActiveCount(index + 1);
    Transform* piece = pool.GetActiveAt(index);
    if (!piece) return;
    piece->SetPosition({position, GetTransform().GetPosition().Z});
    piece->SetAngle(angle);
    piece->SetLocalScale(scale);
  };
  for (const BezierCurve& curve : m_HosePath.GetCurves()) {
    m_Samples.Sample(curve, m_CurveResolution);
    std::optional<Vector2> last;
    for (Vector2 sample : m_Samples) {
      place(*m_JointPool, joints++, sample, 0, {m_Thickness, m_Thickness});
      const Vector2 way = last ? sample - *last : Vector2();
      // From (0, 0) to (3, 4) a segment is stretched to 5 and turned by about 53 degrees. Equal
      // samples have no direction and get no segment.
      if (way != Vector2())
        place(*m_SegmentPool, segments++, *last, std::atan2(way.Y, way.X) * RadiansToDegrees,
              {way.Length(), m_Thickness});
      last = sample;
    }
  }
  // Takes back the pieces that a longer hose needed before.
  m_JointPool->SetActiveCount(joints);
  m_SegmentPool->SetActiveCount(segments);
}

}  // namespace Kestrow::PitStop::Wash

ENGINE_CLASS(Kestrow::PitStop::Wash::WashHose)
