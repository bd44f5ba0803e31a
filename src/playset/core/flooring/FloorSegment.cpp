/*
 * Works out its line anew from the present positions of its points for each query, then cuts it
 * with an upright line or with the way between two positions. Only the list of points is kept
 * between calls. A cut beyond the ends, or a line that is no floor, gives an empty FloorPoint.
 */
#include "playset/core/flooring/FloorSegment.h"

using namespace Engine;

namespace KippoPlayset::Flooring {
namespace {

// A quarter turn to the left. As the way runs from left to right, the normal has an upward part:
// (2, 0) gives (0, 1).
Vector2 CalculateNormal(Vector2 way) { return Vector2(-way.Y, way.X).Normalized(); }

// Rounding first lets a hit just past an end count: -0.00004 becomes 0, while 1.001 stays outside.
bool IsValidScalar(float t) {
  t = RoundToFloorPrecision(t);
  return t >= 0 && t <= 1;
}

}  // namespace

std::pair<Vector2, Vector2> FloorSegment::GetLine() {
  if (m_Points.empty())
    for (size_t i = 0; i < GetSceneObject().GetChildCount(); ++i) {
      const SceneObject& child = GetSceneObject().GetChild(i);
      auto* point = child.GetComponent<Core::Moveable>();
      if (point && !child.GetComponent<Sockets::Socketable>()) m_Points.push_back(point);
    }

  Vector2 left{INFINITY, 0}, right{-INFINITY, 0};
  for (const Ref<Core::Moveable>& point : m_Points) {
    if (!point) continue;
    Vector2 position = point->GetPosition();
    if (position.X < left.X) left = position;
    if (position.X > right.X) right = position;
  }
  // True without points, as the infinities are still in place, and also when all the points share
  // one x.
  if (left.X >= right.X) return {};
  return {left, right - left};
}

FloorPoint FloorSegment::GetFloorAt(float x) {
  auto [left, way] = GetLine();
  if (way.X == 0) return {};
  float t = (x - left.X) / way.X;
  if (!IsValidScalar(t)) return {};
  // With the very x that was asked for, so that rounding never makes a standing piece creep.
  return {this, {x, left.Y + t * way.Y}, CalculateNormal(way)};
}

FloorPoint FloorSegment::GetFloorBetween(Vector2 a, Vector2 b) {
  auto [left, way] = GetLine();
  float denominator = Vector2::Cross(b - a, way);
  // Zero for a step parallel to the floor, for a step of no length and for an empty line.
  if (denominator == 0) return {};
  // Both are shares of a way. From (1, 1) to (1, -1), over a floor from (0, 0) to (4, 0),
  // alongStep is 4 / 8 = 0.5 and alongFloor 2 / 8 = 0.25, which is the point (1, 0).
  float alongStep = Vector2::Cross(left - a, way) / denominator,
        alongFloor = Vector2::Cross(left - a, b - a) / denominator;
  if (!IsValidScalar(alongStep) || !IsValidScalar(alongFloor)) return {};
  return {this, left + Clamp01(alongFloor) * way, CalculateNormal(way)};
}

}  // namespace KippoPlayset::Flooring

ENGINE_CLASS(KippoPlayset::Flooring::FloorSegment)
