#pragma once

#include "engine/scene/BoundEvent.h"
#include "touch/TouchAreaObserver.h"

namespace KippoApp::Toys {

// Calls methods that the scene names when a finger goes down on a touch area of its object:
//
//   KippoApp.Toys.TouchTrigger: {Touched: [{Target: ../Bell, Method: Play}]}
class TouchTrigger final : public KippoTouch::TouchAreaObserver {
 public:
  static void Declare(Engine::ClassBuilder& c);

  void OnTouchDown(KippoTouch::TouchArea&, KippoTouch::Touch&) override { m_Touched.Invoke(); }

 private:
  Engine::BoundEvent m_Touched;
};

}  // namespace KippoApp::Toys
