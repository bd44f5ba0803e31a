#pragma once

#include <string_view>

#include "engine/core/Math.h"
#include "touch/Touch.h"

namespace Engine {
class Camera;
class Transform;
}  // namespace Engine

namespace KippoTouch {

// Brings touches into the scene.
class CameraUtils {
 public:
  // The first active camera with that tag in the whole tree that the object belongs to. Null when there is
  // none.
  static Engine::Camera* FindRootCamera(const Engine::Transform& transform,
                                        std::string_view tag = "MainCamera");

  // The point as the camera wants it: pixels, and the object's distance from the camera.
  static Engine::Vector3 ScreenToCameraPoint(Engine::Vector2 point, const Engine::Transform& transform,
                                             const Engine::Camera& camera);
  // What lies under the screen point, as deep in the scene as the object.
  static Engine::Vector3 ScreenToWorldPoint(Engine::Vector2 point, const Engine::Transform& transform,
                                            const Engine::Camera& camera);
  static Engine::Vector3 TouchToCameraPoint(const Touch& touch, const Engine::Transform& transform,
                                            const Engine::Camera& camera);
  static Engine::Vector3 TouchToWorldPoint(const Touch& touch, const Engine::Transform& transform,
                                           const Engine::Camera& camera);

  // So many millimetres of the screen, in the scene's units, as deep in the scene as the object. A finger
  // misses by millimetres, and so by more of the scene on a phone than on a tablet.
  static float MillimetresToWorld(float millimetres, const Engine::Transform& transform,
                                  const Engine::Camera& camera);

  // Points through FindRootCamera. They throw when there is none.
  static Engine::Vector3 ScreenToCameraPoint(Engine::Vector2 point, const Engine::Transform& transform);
  static Engine::Vector3 ScreenToWorldPoint(Engine::Vector2 point, const Engine::Transform& transform);
  static Engine::Vector3 TouchToCameraPoint(const Touch& touch, const Engine::Transform& transform);
  static Engine::Vector3 TouchToWorldPoint(const Touch& touch, const Engine::Transform& transform);
};

}  // namespace KippoTouch
