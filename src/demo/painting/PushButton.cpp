/*
 * Answers a finger that comes down, not one that is lifted, so a press cannot be taken back.
 */
#include "demo/painting/PushButton.h"

using namespace Engine;
using namespace KippoTouch;

namespace Demo {

void PushButton::Declare(ClassBuilder& c) { c.Field("Pressed", &PushButton::m_Pressed); }

void PushButton::OnTouchDown(TouchArea&, Touch&) {
  m_Bounce->Trigger();
  m_Sound->Play();
  m_Pressed.Invoke();
}

}  // namespace Demo

ENGINE_CLASS(Demo::PushButton)
