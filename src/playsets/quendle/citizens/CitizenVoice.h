#pragma once

#include "engine/core/PerWorld.h"
#include "engine/sound/AudioClip.h"
#include "playsets/quendle/audio/ProximityVolume.h"

namespace Quendle::Citizens {

// A citizen's call, at the volume that the ProximityVolume on its object gives it.
class CitizenVoice final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // To a touch.
  void Answer() { Play(1); }
  // Of its own accord: softly, and hardly to be heard when somebody in town has just done so (rate limiting).
  void Call();

 private:
  // None out of earshot.
  KippoAudio::AudioPlayerRef Play(float volume);

  Engine::AssetHandle<Engine::AudioClip> m_Clip;
  float m_CallVolume = 1, m_MurmurVolume = 1;
  Engine::OnSelf<Audio::ProximityVolume> m_ProximityVolume{this};

  // For all citizens together.
  inline static Engine::PerWorld<float> s_TimeOfNextCall{0.0f};
};

}  // namespace Quendle::Citizens
