#pragma once

#include "audio/AudioPlayerRef.h"
#include "engine/scene/Component.h"

namespace KippoPlayset::Audio {

// Plays a sound each time that it is enabled, but for the first.
class AudioOnEnable final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void OnEnable() override;
  void OnDisable() override;

 private:
  Engine::Ref<Engine::SceneObject> m_Audio;
  bool m_StopOnDisable = false;
  bool m_IsArmed = false;
  KippoAudio::AudioPlayerRef m_AudioPlayer;
};

}  // namespace KippoPlayset::Audio
