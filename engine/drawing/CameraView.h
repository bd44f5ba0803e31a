#pragma once

#include "engine/core/Math.h"

namespace Engine {

class Camera;

// What a camera can see, worked out once to ask it about many things.
class CameraView {
 public:
  explicit CameraView(const Camera& camera);

  bool Sees(const Bounds& bounds) const {
    return m_Box.Intersects(m_IsTurned ? bounds.Moved(m_ToCamera) : bounds);
  }

 private:
  bool m_IsTurned;
  Matrix4 m_ToCamera;
  // In the camera's space when it is turned, else in the scene.
  Bounds m_Box;
};

}  // namespace Engine
