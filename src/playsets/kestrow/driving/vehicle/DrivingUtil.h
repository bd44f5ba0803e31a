#pragma once

#include <optional>

#include "engine/core/Math.h"
#include "touch/Touch.h"

namespace Engine {
class Camera;
class SceneObject;
class Transform;
}  // namespace Engine

namespace Kestrow {
class SquishScaleBehaviour;
}

namespace Kestrow::Driving {

// -1, 1, or 0 for exactly 0.
constexpr int GetDirection(float value) { return (value > 0) - (value < 0); }
// From the x axis, counter-clockwise, -180 to 180.
inline float GetDegrees(Engine::Vector2 direction) {
  return std::atan2(direction.Y, direction.X) * Engine::RadiansToDegrees;
}
inline Engine::Vector3 GetBottomCenter(const Engine::Bounds& bounds) {
  return {bounds.Center.X, bounds.Min().Y, bounds.Center.Z};
}

// Whether a finger has stayed in one place, however long. It is measured in the scene, at the object's depth.
bool IsTapOn(const KippoTouch::Touch& touch, const Engine::Transform& object, const Engine::Camera& camera);
// What the camera shows of the scene at that depth.
Engine::Bounds GetViewAt(const Engine::Camera& camera, float z);
// The squash that vehicle, driver and suitcase share, at rest.
SquishScaleBehaviour& AddSquish(Engine::SceneObject& object);
// From the left to the right end of the road. None until a trip has been built and measured.
std::optional<Engine::Bounds> FindRoadBounds();

}  // namespace Kestrow::Driving
