#pragma once

#include "audio/AudioSet.h"
#include "playsets/kestrow/road/surprises/Splasher.h"

namespace Kestrow::Driving::Interactive {

// A gift box that bursts once, with the sound "Poof", and is gone for good. A finger that opens it does not
// drive.
class Present final : public Splasher {
 private:
  bool SwallowsTouches() const override { return true; }
  void Splash(float x) override;

  Engine::InChildren<KippoAudio::AudioSet> m_AudioSet{this};
  // The body and the wheels of a vehicle may all arrive in one physics step.
  bool m_HasVanished = false;
};

}  // namespace Kestrow::Driving::Interactive
