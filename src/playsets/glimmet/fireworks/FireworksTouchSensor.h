#pragma once

#include "playset/core/grabbing/PassiveTouchSensor.h"

namespace Glimmet::Spots::Fireworks {

// A patch of sky: the colliders on its object and below.
class FireworksTouchSensor final : public KippoPlayset::Core::TouchSensor {
 public:
  // With the point of the scene.
  Engine::Event<KippoTouch::Touch&, Engine::Vector2> OnFireworksTouchBegan;

  // Its left and its right end in the scene.
  Engine::Vector2 GetHorizontalBounds() const;
  // Some of that is in view.
  bool IsVisible() const;

 private:
  void OnHit(KippoTouch::Touch& touch, Engine::Vector2 point) override {
    OnFireworksTouchBegan.Raise(touch, point);
  }
};

}  // namespace Glimmet::Spots::Fireworks
