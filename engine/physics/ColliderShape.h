#pragma once

#include <optional>
#include <span>
#include <vector>

#include "engine/core/Math.h"

namespace Engine {

// The bare geometry of a collider, in the scene or in the space of its body.
struct ColliderShape {
  enum class Form { Circle, Polygon, Chain };
  // Where a ray meets it. The normal faces the ray.
  struct Intersection {
    float Distance;
    Vector2 Normal;
  };

  // A chain contains nothing.
  bool Contains(Vector2 point) const;
  // Touching counts.
  bool Overlaps(const Rect& box) const;
  // The first intersection, from either side. The direction has the length 1.
  std::optional<Intersection> Raycast(Vector2 origin, Vector2 direction) const;

  Form Kind = Form::Polygon;
  // The corners, or the centre of a circle.
  std::vector<Vector2> Points;
  float Radius = 0;
};

// Whether the corners, the last joined to the first, go round the point.
bool Encloses(std::span<const Vector2> corners, Vector2 point);
// Whether a point of the box lies from 0 to `length` times the direction away from the origin.
bool Reaches(Vector2 origin, Vector2 direction, float length, const Rect& box);

}  // namespace Engine
