#pragma once

#include "touch/CameraUtils.h"
#include "touch/Touch.h"

// What counts as a tap. How long the finger stayed never does.
namespace Kestrow::TouchExtensions {

// From the finger to a point of the screen, measured in the scene at the depth of the reference.
inline float GetDistance(const KippoTouch::Touch& touch, Engine::Vector2 point, const Engine::Camera& camera,
                         const Engine::Transform& reference) {
  using KippoTouch::CameraUtils;
  return Engine::Vector3::Distance(CameraUtils::ScreenToWorldPoint(touch.GetPosition(), reference, camera),
                                   CameraUtils::ScreenToWorldPoint(point, reference, camera));
}

inline bool HasStayedNear(const KippoTouch::Touch& touch, const Engine::Camera& camera,
                          const Engine::Transform& reference) {
  const Engine::Vector2 farthest = touch.GetPosition() + Engine::Vector2(touch.GetDistanceMovedInPixels(), 0);
  return GetDistance(touch, farthest, camera, reference) < 0.3f;
}

// The finger never went far, and is not moving now.
inline bool IsTap(const KippoTouch::Touch& touch, const Engine::Camera& camera,
                  const Engine::Transform& reference) {
  return HasStayedNear(touch, camera, reference) &&
         GetDistance(touch, touch.GetPreviousPosition(), camera, reference) < 0.1f;
}

// The stricter test of tools and lids, which a short drag must move: in pixels.
inline bool HasStayedPut(const KippoTouch::Touch& touch) { return touch.GetDistanceMovedInPixels() < 10; }

}  // namespace Kestrow::TouchExtensions
