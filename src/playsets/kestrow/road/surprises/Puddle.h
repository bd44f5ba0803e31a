#pragma once

#include "engine/scene/Lookup.h"
#include "engine/sound/AudioSource.h"
#include "playsets/kestrow/road/surprises/Splasher.h"

namespace Kestrow::Driving::Interactive {

// Splashes for every tap, and four times a second for traffic that is in view, with the audio source on its
// object.
class Puddle final : public Splasher {
 private:
  bool AdmitCrossing(const Engine::Collider& other) override;
  void Splash(float x) override;

  Engine::OnSelf<Engine::AudioSource> m_Sound{this};
  float m_LastTriggerTime = 0;
};

}  // namespace Kestrow::Driving::Interactive
