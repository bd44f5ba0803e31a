#include "demo/painting/PushButton.h"

#include "engine/sound/AudioSource.h"
#include "utils/motion/BounceScaleBehaviour.h"

using namespace Engine;
using namespace KippoTouch;

namespace Demo {

void PushButton::Declare(ClassBuilder& c) { c.Field("Pressed", &PushButton::m_Pressed); }

void PushButton::OnTouchDown(TouchArea&, Touch&) {
  GetComponent<KippoUtils::BounceScaleBehaviour>()->Trigger();
  GetComponent<AudioSource>()->Play();
  m_Pressed.Invoke();
}

}  // namespace Demo

ENGINE_CLASS(Demo::PushButton)
