#pragma once

#include "engine/core/Math.h"

namespace Engine {

class Transform;

// The part of a transform that physics moves: x, y and the turn about z, in the scene.
struct Pose {
  static Pose Of(const Transform& transform);
  // Leaves the depth and the scale as they are.
  void ApplyTo(Transform& transform) const;
  // They differ by no more than the way through a transform's parents rounds off.
  bool IsNear(const Pose& other) const;

  Vector2 Position;
  float Angle = 0;
};

}  // namespace Engine
