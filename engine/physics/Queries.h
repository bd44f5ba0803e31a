#pragma once

#include <limits>
#include <vector>

#include "engine/core/Math.h"
#include "engine/core/Ref.h"

namespace Engine {

class Collider;

// Where a ray met a collider. It reads as false when it met none, or when that one has gone since.
struct RayHit {
  explicit operator bool() const { return static_cast<bool>(Target); }

  Ref<Collider> Target;
  Vector2 Point;
  // It faces the ray.
  Vector2 Normal;
  float Distance = 0;
};

// Questions to all colliders that are switched on and whose objects lie on the layers of a mask. They see the
// scene as it is now, need no bodies, and leave out what is being destroyed.
namespace Physics {

// The nearest hit. Edges are hit from both sides. A ray that starts in a collider hits it at once, unless the
// rules say otherwise.
RayHit Raycast(Vector2 origin, Vector2 direction, LayerMask layers,
               float length = std::numeric_limits<float>::infinity());
// All that overlap or touch a box of the scene.
std::vector<Collider*> FindOverlapping(const Rect& box, LayerMask layers);

}  // namespace Physics
}  // namespace Engine
