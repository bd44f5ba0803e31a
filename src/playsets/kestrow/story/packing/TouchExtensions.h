#pragma once

#include "touch/CameraUtils.h"
#include "touch/Touch.h"

namespace Kestrow::Packing::TouchExtensions {

// The finger never went far and is not moving now, measured in the scene at the depth of the reference. How
// long it stayed does not count.
inline bool IsTap(const KippoTouch::Touch& touch, Engine::Camera& camera, Engine::Transform& reference) {
  auto distanceTo = [&](Engine::Vector2 point) {
    using KippoTouch::CameraUtils;
    return Engine::Vector3::Distance(CameraUtils::ScreenToWorldPoint(touch.GetPosition(), reference, camera),
                                     CameraUtils::ScreenToWorldPoint(point, reference, camera));
  };
  return distanceTo(touch.GetPosition() + Engine::Vector2(touch.GetDistanceMovedInPixels(), 0)) < 0.3f &&
         distanceTo(touch.GetPreviousPosition()) < 0.1f;
}

}  // namespace Kestrow::Packing::TouchExtensions
