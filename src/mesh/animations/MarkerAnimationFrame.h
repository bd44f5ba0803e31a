#pragma once

#include "engine/core/ClassInfo.h"
#include "engine/core/Math.h"

namespace KippoMesh {

// Where the marker of a MarkerAnimation is in one frame. Angles are degrees.
struct MarkerAnimationFrame {
  static void Declare(Engine::ClassBuilder& c);
  bool operator==(const MarkerAnimationFrame&) const = default;

  Engine::Vector2 GetPosition() const { return Position; }
  Engine::Vector2 GetScale() const { return Scale; }
  // Whether the skew turns the marker over.
  bool IsFlipped() const;
  Engine::Vector3 GetEulerAngles() const;
  Engine::Quaternion GetRotation() const { return Engine::Quaternion::FromEuler(GetEulerAngles()); }

  bool Active = false;
  Engine::Vector2 Position;
  float Rotation = 0;
  Engine::Vector2 Scale, Skew;
};

}  // namespace KippoMesh
