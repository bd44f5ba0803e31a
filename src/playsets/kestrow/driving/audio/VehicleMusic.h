#pragma once

#include "audio/AudioPlayerRef.h"

namespace Kestrow::Driving {

// The tune that a vehicle drives to. Each call cancels a fade that is still waiting to begin.
class VehicleMusic final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // Fades in after the delay, and starts anew if it had faded out. Without a clip nothing happens.
  void OnStartDriving();
  // These fade out and stop: quickly, and slowly.
  void OnPitstop() { FadeOut(1); }
  void OnArrive() { FadeOut(3); }
  bool IsPlaying() const { return m_AudioPlayer && m_AudioPlayer->IsPlaying(); }

 private:
  Engine::FrameTask RunFadeIn();
  void FadeOut(float duration);

  Engine::AssetHandle<Engine::AudioClip> m_AudioClip;
  float m_Delay = 1, m_VolumeTrim = 1;
  // Borrowed lazily, and kept.
  KippoAudio::AudioPlayerRef m_AudioPlayer;
};

}  // namespace Kestrow::Driving
