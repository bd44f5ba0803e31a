/*
 * Measures how far the sensor's colliders reach from left to right and whether the camera sees
 * part of that, whatever the height.
 */
#include "playsets/glimmet/fireworks/FireworksTouchSensor.h"

#include <cmath>

using namespace Engine;

namespace Glimmet::Spots::Fireworks {

Vector2 FireworksTouchSensor::GetHorizontalBounds() const {
  // Inverted, so that the first box replaces both ends. Without colliders they stay so, and
  // IsVisible gives false.
  Vector2 ends{INFINITY, -INFINITY};
  for (const Collider& collider : m_Colliders) {
    const Bounds box = collider.GetBounds();
    ends = {std::min(ends.X, box.Center.X - box.Extents.X), std::max(ends.Y, box.Center.X + box.Extents.X)};
  }
  return ends;
}

bool FireworksTouchSensor::IsVisible() const {
  const Camera* camera = GetCamera();
  const Vector2 ends = GetHorizontalBounds();
  return camera && ends.X <= camera->ViewportToScene({1, 0, 0}).X &&
         ends.Y >= camera->ViewportToScene({0, 0, 0}).X;
}

}  // namespace Glimmet::Spots::Fireworks

ENGINE_CLASS(Glimmet::Spots::Fireworks::FireworksTouchSensor)
