/*
 * Answers point, box and ray questions from the stored geometry alone. Circles are solved directly
 * from centre and radius, so they need their one point. Polygons and chains go side by side
 * through VisitSides, and Encloses tells whether a polygon holds a point. Overlaps uses Reaches on
 * sides by passing the whole side as direction, with length 1.
 */
#include "engine/physics/ColliderShape.h"

namespace Engine {
namespace {

// Sides count as that much longer, so that no ray slips through the seam between two colliders.
constexpr float SeamWidth = 1e-3f;

// A polygon of two points gets no closing side, which would be the same side again.
template <class Visit>
void VisitSides(const ColliderShape& shape, const Visit& visit) {
  const std::vector<Vector2>& points = shape.Points;
  for (size_t i = 1; i < points.size(); ++i) visit(points[i - 1], points[i]);
  if (shape.Kind == ColliderShape::Form::Polygon && points.size() > 2) visit(points.back(), points.front());
}

}  // namespace

bool Encloses(std::span<const Vector2> corners, Vector2 point) {
  // Inside when a line to the right crosses the outline an odd number of times.
  bool isInside = false;
  // Without corners `before` wraps round, but the loop then never runs.
  for (size_t i = 0, before = corners.size() - 1; i < corners.size(); before = i++) {
    Vector2 from = corners[before], to = corners[i];
    // An end at the very height of the point counts as below, so a line through a corner is not
    // counted twice. Level sides are skipped too, which keeps the division below from dividing by
    // 0.
    if ((from.Y > point.Y) == (to.Y > point.Y)) continue;
    if (point.X < from.X + (to.X - from.X) * (point.Y - from.Y) / (to.Y - from.Y)) isInside = !isInside;
  }
  return isInside;
}

bool Reaches(Vector2 origin, Vector2 direction, float length, const Rect& box) {
  // The slab test: each axis narrows the stretch that can lie in the box.
  float first = 0, last = length;
  auto narrow = [&](float start, float step, float low, float high) {
    // Along this axis the ray stands still: it is within the slab for its whole length or not at
    // all.
    if (step == 0) return start >= low && start <= high;
    float atLow = (low - start) / step, atHigh = (high - start) / step;
    // A negative step meets the high edge first, hence the min and max. From x = 0 with step 1, a
    // box from 2 to 3 leaves the stretch 2 to 3; with length 1 it would be empty.
    first = std::max(first, std::min(atLow, atHigh));
    last = std::min(last, std::max(atLow, atHigh));
    return first <= last;
  };
  return narrow(origin.X, direction.X, box.X, box.Right()) && narrow(origin.Y, direction.Y, box.Y, box.Top());
}

bool ColliderShape::Contains(Vector2 point) const {
  if (Kind == Form::Circle) return Vector2::Distance(point, Points[0]) <= Radius;
  return Kind == Form::Polygon && Encloses(Points, point);
}

bool ColliderShape::Overlaps(const Rect& box) const {
  // Clamping the centre to the box gives the box's nearest point to it.
  if (Kind == Form::Circle)
    return Contains({std::min(std::max(Points[0].X, box.X), box.Right()),
                     std::min(std::max(Points[0].Y, box.Y), box.Top())});
  // A box wholly within a polygon meets none of its sides, so its middle is tested as well.
  bool overlaps = Contains(box.Center());
  VisitSides(*this,
             [&](Vector2 from, Vector2 to) { overlaps = overlaps || Reaches(from, to - from, 1, box); });
  return overlaps;
}

std::optional<ColliderShape::Intersection> ColliderShape::Raycast(Vector2 origin, Vector2 direction) const {
  if (Kind == Form::Circle) {
    Vector2 toCenter = Points[0] - origin;
    float aside = Vector2::Cross(direction, toCenter);
    if (std::abs(aside) > Radius) return {};
    // Way to the point beside the centre, less half the chord: 10 ahead, 3 aside and radius 5 give
    // 10 - 4 = 6. From inside the circle this is negative, and there is no hit.
    float distance = Vector2::Dot(direction, toCenter) - std::sqrt(Radius * Radius - aside * aside);
    if (!(distance >= 0)) return {};
    return Intersection{distance, (direction * distance - toCenter).Normalized()};
  }
  std::optional<Intersection> first;
  VisitSides(*this, [&](Vector2 from, Vector2 to) {
    // How far each end lies to the left of the ray.
    float fromAside = Vector2::Cross(direction, from - origin),
          toAside = Vector2::Cross(direction, to - origin);
    if (fromAside == toAside || std::min(fromAside, toAside) > SeamWidth ||
        std::max(fromAside, toAside) < -SeamWidth)
      return;
    // The crossing divides the side by the two distances: -1 and 3 give a quarter of the way.
    // Within the seam it may lie beyond an end, so it is clamped.
    Vector2 point = Vector2::Lerp(from, to, Clamp01(fromAside / (fromAside - toAside)));
    float distance = Vector2::Dot(direction, point - origin);
    if (!(distance >= 0) || (first && first->Distance <= distance)) return;
    Vector2 normal = Vector2(from.Y - to.Y, to.X - from.X).Normalized();
    first = {distance, Vector2::Dot(normal, direction) > 0 ? -normal : normal};
  });
  return first;
}

}  // namespace Engine
