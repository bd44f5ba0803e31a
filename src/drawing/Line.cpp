#include "drawing/Line.h"

#include "drawing/DrawingSurface.h"
#include "engine/drawing/Camera.h"
#include "engine/scene/Transform.h"
#include "touch/CameraUtils.h"

using namespace Engine;
using namespace KippoTouch;

namespace KippoDrawing {
namespace {

constexpr float MinMove = 0.01f;
// Below this the direction of a piece is only rounding.
constexpr float MinPieceLength = 1e-4f;
constexpr float MaxSteps = 8;
// The cosine of 20 degrees. A piece that starts with the edge of the one before is narrower there by the
// cosine of the turn between them; beyond this that would show as a notch.
constexpr float SharpTurn = 0.94f;

Vector2 GetPosition(const DrawingSurface& surface, const Touch& touch) {
  Vector3 position = CameraUtils::TouchToWorldPoint(touch, surface.GetTransform(), *surface.GetCamera());
  const SceneObject* parent = surface.GetSceneObject().GetParent();
  return (parent ? parent->GetTransform().PointFromScene(position) : position).XY();
}

LinePoint GetMiddle(const LinePoint& a, const LinePoint& b) {
  return {a.Color, (a.Position + b.Position) / 2, (a.Weight + b.Weight) / 2};
}

}  // namespace

// ---- The finger ----

void Line::OnTouchBegan(DrawingSurface& surface, Color color, const Touch& touch,
                        const LineOptions& options) {
  m_Points.clear();
  m_Cap.Reset(options.Overdraw);
  m_Segment.Reset(options.Overdraw);
  m_Velocity.Reset(GetPosition(surface, touch), options.VelocityMin, options.VelocityMax,
                   options.VelocitySmoothing);
  m_Tip = MakePoint(color, options);
  AddPoint(m_Tip);
  m_LastRenderedPoint = m_Tip.Position;
  m_IsTouching = m_CapRequired = true;
}

void Line::OnTouchMoved(DrawingSurface& surface, Color color, const Touch& touch,
                        const LineOptions& options) {
  if (!m_IsTouching) return;
  m_Velocity.Update(GetPosition(surface, touch));
  AddPoint(MakePoint(color, options));
}

void Line::OnTouchEnded(DrawingSurface& surface, Color color, const Touch& touch,
                        const LineOptions& options) {
  if (!m_IsTouching) return;
  OnTouchMoved(surface, color, touch, options);
  m_IsTouching = false;
  m_IsDirty = true;
}

LinePoint Line::MakePoint(Color color, const LineOptions& options) const {
  return {color, m_Velocity.Position, Lerp(options.WeightMin, options.WeightMax, m_Velocity.GetFactor())};
}

void Line::AddPoint(const LinePoint& point) {
  if (!m_Points.empty() && Vector2::Distance(m_Points.back().Position, point.Position) <= MinMove) return;
  m_Points.push_back(point);
  m_IsDirty = true;
}

// ---- Curves ----

Vector2 Line::GetBezierPosition(Vector2 a, Vector2 b, Vector2 c, float t) {
  return {GetBezierWeight(a.X, b.X, c.X, t), GetBezierWeight(a.Y, b.Y, c.Y, t)};
}

float Line::GetBezierWeight(float a, float b, float c, float t) {
  return a * (1 - t) * (1 - t) + 2 * b * t * (1 - t) + c * t * t;
}

const std::vector<LinePoint>& Line::GenerateSmoothPoints() {
  m_SmoothPoints.clear();
  for (size_t i = 2; i < m_Points.size(); ++i) {
    const LinePoint &first = m_Points[i - 2], &bend = m_Points[i - 1], &last = m_Points[i];
    LinePoint from = GetMiddle(first, bend), to = GetMiddle(bend, last);
    auto steps = static_cast<int>(std::clamp(Vector2::Distance(from.Position, to.Position), 1.0f, MaxSteps));
    for (int step = 0; step <= steps; ++step) {
      float t = static_cast<float>(step) / static_cast<float>(steps);
      m_SmoothPoints.push_back({Color::Lerp(first.Color, last.Color, t),
                                GetBezierPosition(from.Position, bend.Position, to.Position, t),
                                GetBezierWeight(from.Weight, bend.Weight, to.Weight, t)});
    }
  }
  return m_SmoothPoints;
}

// ---- Triangles ----

void Line::OnRender(LineGeometry& geometry, const LineOptions& options) {
  if (!m_IsDirty || m_Points.empty()) return;
  m_Cap.Overdraw = m_Segment.Overdraw = options.Overdraw;
  if (m_CapRequired) DrawCap(geometry);
  // No farther than to where the first curve will start: the rest of the way would stick out of it.
  if (m_Points.size() == 2) DrawTo(GetMiddle(m_Points[0], m_Points[1]), geometry);
  for (const LinePoint& point : GenerateSmoothPoints()) DrawTo(point, geometry);
  // The dot of a tap is there already.
  if (!m_IsTouching && m_Points.size() > 1) {
    DrawTo(m_Points.back(), geometry);
    DrawCap(geometry);
  }
  if (m_Points.size() > 2) m_Points.erase(m_Points.begin(), m_Points.end() - 2);
  m_LastRenderedPoint = m_Tip.Position;
  m_CapRequired = m_IsDirty = false;
}

void Line::DrawTo(const LinePoint& point, LineGeometry& geometry) {
  // Each curve starts with the point on which the one before ended.
  if (Vector2::Distance(m_Tip.Position, point.Position) < MinPieceLength) return;
  m_Segment.Update(m_Tip, point);
  if (Vector2::Dot(m_Segment.NormalA, m_Segment.NormalB) < SharpTurn) {
    // It starts square instead, and a dot rounds the corner.
    m_Segment.NormalA = m_Segment.NormalB;
    DrawCap(geometry);
  }
  m_Segment.Apply(geometry);
  m_Tip = point;
}

void Line::DrawCap(LineGeometry& geometry) {
  m_Cap.Update(m_Tip);
  m_Cap.Apply(geometry);
}

}  // namespace KippoDrawing
