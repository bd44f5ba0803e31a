#pragma once

#include "touch/CameraUtils.h"
#include "touch/Touch.h"

// What counts as a tap. A finger that stays long may still tap, unlike in Touch::IsTap.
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

// It was short, or the finger never went far and is not moving now. On a phone a small finger slides farther
// than that in the scene.
inline bool IsTap(const KippoTouch::Touch& touch, const Engine::Camera& camera,
                  const Engine::Transform& reference) {
  return touch.IsTap() || (HasStayedNear(touch, camera, reference) &&
                           GetDistance(touch, touch.GetPreviousPosition(), camera, reference) < 0.1f);
}

}  // namespace Kestrow::TouchExtensions
