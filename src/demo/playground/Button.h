#pragma once

#include "engine/scene/BoundEvent.h"
#include "touch/TouchAreaObserver.h"

namespace Demo {

// Makes the calls that its scene binds to it as soon as a finger comes down on the touch area of its object.
class Button final : public KippoTouch::TouchAreaObserver {
 public:
  static void Declare(Engine::ClassBuilder& c);

  void OnTouchDown(KippoTouch::TouchArea&, KippoTouch::Touch&) override { m_Pressed.Invoke(); }

 private:
  Engine::BoundEvent m_Pressed;
};

}  // namespace Demo
