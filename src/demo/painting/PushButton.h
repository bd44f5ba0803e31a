#pragma once

#include "engine/scene/BoundEvent.h"
#include "touch/TouchAreaObserver.h"

namespace Demo {

// Bounces, sounds and calls what the scene says, as soon as a finger comes down on it. It needs a touch area,
// a bounce and an audio source on its own object.
class PushButton final : public KippoTouch::TouchAreaObserver {
 public:
  static void Declare(Engine::ClassBuilder& c);

  void OnTouchDown(KippoTouch::TouchArea& touchArea, KippoTouch::Touch& touch) override;

 private:
  Engine::BoundEvent m_Pressed;
};

}  // namespace Demo
