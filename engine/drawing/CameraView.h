#pragma once

#include "engine/core/Math.h"

namespace Engine {

class Camera;

// What a camera can see, worked out once to ask it about many things.
class CameraView {
 public:
  explicit CameraView(const Camera& camera);

  bool Sees(const Bounds& bounds) const { return Holds(ToViewSpace(bounds)); }
  // Whether one may cover a part of the other. Perspective moves them against each other, so there the answer
  // is always yes.
  bool MayOverlap(const Bounds& a, const Bounds& b) const;

 private:
  Bounds ToViewSpace(const Bounds& bounds) const {
    return m_IsTurned ? bounds.Transformed(m_ToCamera) : bounds;
  }
  bool Holds(const Bounds& bounds) const {
    return m_Box.Intersects(bounds) && (!m_IsPerspective || IsInFrustum(bounds));
  }
  bool IsInFrustum(const Bounds& bounds) const;

  bool m_IsTurned, m_IsPerspective;
  Matrix4 m_ToCamera;
  // Both in the camera's space when it is turned, else in the scene.
  Bounds m_Box;
  Vector3 m_Eye;
  // In perspective: half the size of the view at the distance 1.
  Vector2 m_Spread;
};

}  // namespace Engine
