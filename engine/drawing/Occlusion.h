#pragma once

#include <cstddef>

#include "engine/core/Math.h"

namespace Engine {

class Camera;
class SceneObject;

// Picking the other way round: where is an object hidden by what a camera shows in front of it? Pictures that
// are half transparent, and those with a shader of their own, hide nothing. Making one looks through all that
// is in view, so do it when a finger comes or now and then. It lasts for one call.
//
//   if (!Occlusion(sun, camera).IsOccluded(touch.GetPosition())) ...
class Occlusion {
 public:
  Occlusion(const SceneObject& object, const Camera& camera);
  bool IsOccluded(Vector2 screenPoint) const;

 private:
  const Camera& m_Camera;
  // The first of the render queue after all that the object and those below it show.
  size_t m_InFront = 0;
};

}  // namespace Engine
