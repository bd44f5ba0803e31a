#pragma once

#include "engine/scene/Lookup.h"
#include "touch/ITouchAreaObserver.h"

namespace Engine {
class Renderer;
}

namespace Kestrow::Driving {

class HintController;

// A picture of the hint, which fades with it and swells under a finger. It is switched off while it is
// hidden, so that what moves in it starts as it appears. The touch area on its object must pass touches
// through, or they never reach the motor.
class HintButtonController final : public Engine::Component, public virtual KippoTouch::ITouchAreaObserver {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void OnFrame() override;

  void OnTouchDown(KippoTouch::TouchArea&, KippoTouch::Touch&) override { m_IsTouched = true; }
  void OnTouchEnter(KippoTouch::TouchArea&, KippoTouch::Touch&) override { m_IsTouched = true; }
  void OnTouchUp(KippoTouch::TouchArea&, KippoTouch::Touch&) override { m_IsTouched = false; }
  void OnTouchExit(KippoTouch::TouchArea&, KippoTouch::Touch&) override { m_IsTouched = false; }
  void OnTouchCancelled(KippoTouch::TouchArea&, KippoTouch::Touch&) override { m_IsTouched = false; }

 private:
  Engine::InParents<HintController> m_Hint{this};
  Engine::Ref<Engine::SceneObject> m_Picture;
  Engine::AllInChildren<Engine::Renderer, Engine::WithInactive> m_Renderers{this};
  bool m_IsTouched = false;
};

}  // namespace Kestrow::Driving
