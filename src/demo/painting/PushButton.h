#pragma once

#include "engine/scene/BoundEvent.h"
#include "engine/scene/Lookup.h"
#include "engine/sound/AudioSource.h"
#include "touch/TouchAreaObserver.h"
#include "utils/motion/BounceScaleBehaviour.h"

namespace Demo {

// Bounces, sounds and calls what the scene says, as soon as a finger comes down on it. It needs a touch area,
// a bounce and an audio source on its own object.
class PushButton final : public KippoTouch::TouchAreaObserver {
 public:
  static void Declare(Engine::ClassBuilder& c);

  void OnTouchDown(KippoTouch::TouchArea& touchArea, KippoTouch::Touch& touch) override;

 private:
  Engine::BoundEvent m_Pressed;
  Engine::OnSelf<KippoUtils::BounceScaleBehaviour> m_Bounce{this};
  Engine::OnSelf<Engine::AudioSource> m_Sound{this};
};

}  // namespace Demo
