#pragma once

#include "audio/AudioPlayerRef.h"
#include "engine/core/Event.h"

namespace Quendle::Audio {

// Plays an audio object (see AudioUtil) each time that it is enabled. Unlike the playset framework's, it does
// so the first time too, heeds no AudioGate, and tells who plays it.
class AudioOnEnable final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // With none when there was nothing to play.
  Engine::Event<KippoAudio::AudioPlayerRef> OnPlay;

  // Another audio object, at once. What it played before goes on to its end.
  void PlayAudio(Engine::SceneObject* audio);
  // None unless it is playing.
  KippoAudio::AudioPlayerRef GetAudioPlayer() const;

  void OnEnable() override { PlayAudio(m_Audio.Get()); }
  void OnDisable() override;

 private:
  Engine::Ref<Engine::SceneObject> m_Audio;
  bool m_StopOnDisable = false;
  KippoAudio::AudioPlayerRef m_AudioPlayer;
};

}  // namespace Quendle::Audio
