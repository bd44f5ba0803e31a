#pragma once

#include "engine/scene/Component.h"
#include "touch/TouchArea.h"

namespace Kestrow::Driving::Interactive {

// Base of what stands by the road and answers a finger.
class Touchable : public Engine::Component {
 protected:
  // Made lazily, around all that is shown, unless the object has one. Nothing is touched before the first
  // call.
  KippoTouch::TouchArea& GetTouchArea();
  virtual void OnTouchDown() = 0;
  // Most let the touch through, so that the finger drives too.
  virtual bool SwallowsTouches() const { return false; }
  // Where the last finger went down, in the scene.
  Engine::Vector2 GetTouchPoint() const { return m_TouchPoint; }

 private:
  void PassTouchDown(KippoTouch::TouchArea& area, KippoTouch::Touch& touch);

  Engine::Ref<KippoTouch::TouchArea> m_TouchArea;
  Engine::Vector2 m_TouchPoint;
};

}  // namespace Kestrow::Driving::Interactive
