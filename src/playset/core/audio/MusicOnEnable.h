#pragma once

#include "audio/AudioPlayerRef.h"
#include "playset/core/audio/AudioProximityPoint.h"

namespace KippoPlayset::Audio {

// Plays a loop through the MusicManager while it is enabled, from the place of a moveable: the nearest on its
// object or above, unless the scene names one. It waits for the AudioGate.
class MusicOnEnable final : public Engine::Component, public AudioProximityPoint {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void OnEnable() override;
  void OnDisable() override;
  void OnDestroy() override { Stop(); }

 private:
  Engine::FrameTask PlayWhenAllowed();
  void Stop();

  Engine::Ref<Engine::SceneObject> m_Audio;
  bool m_PauseOnDisable = false;
  KippoAudio::AudioPlayerRef m_AudioPlayer;
};

}  // namespace KippoPlayset::Audio
