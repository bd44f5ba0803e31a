#pragma once

#include "audio/AudioPlayerRef.h"
#include "engine/assets/AssetHandle.h"
#include "engine/scene/Component.h"
#include "engine/sound/AudioClip.h"

namespace Kestrow::Audio {

// The music or ambience of a scene, which fades in and out, each after a delay. Without a clip it is silent.
class SceneAudio : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // Each calls off the other while that still waits. It plays only once: a second start does nothing.
  void StartPlayback();
  void StopPlayback();

  void OnStart() override;

 private:
  Engine::FrameTask FadeIn();
  Engine::FrameTask FadeOut();

  Engine::AssetHandle<Engine::AudioClip> m_AudioClip;
  // In seconds.
  float m_DelayIn = 0, m_DelayOut = 0;
  float m_FadeInDuration = 1, m_FadeOutDuration = 1;
  bool m_Loop = true;
  bool m_PlayOnStart = true;
  float m_Volume = 1;
  KippoAudio::AudioPlayerRef m_AudioPlayer;
};

}  // namespace Kestrow::Audio
