#pragma once

#include <vector>

#include "audio/AudioPlayerRef.h"
#include "engine/scene/Singleton.h"
#include "playset/core/audio/IAudioProximityPoint.h"

namespace KippoPlayset::Audio {

// The scene's singleton that mixes music and voices by where they come from: louder near the middle of the
// screen, and higher while their source moves fast. They end with it. All is silent until the first FadeIn.
class MusicManager final : public Engine::SceneSingleton<MusicManager> {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // Both swell from silence, and do nothing while the AudioGate is shut. A point has one player at a time.
  KippoAudio::AudioPlayerRef PlayMusic(Engine::SceneObject* audio, IAudioProximityPoint& point);
  void PlayMusic(KippoAudio::AudioPlayerRef player, IAudioProximityPoint& point);
  void StopMusic(IAudioProximityPoint& point);
  // Its player goes on as it is.
  void RemoveProximityPoint(IAudioProximityPoint& point);

  // The master volume, which no player exceeds, goes from 0 to 1, or from where it is to 0. A fade replaces
  // the last one.
  void FadeIn() { StartFade(0, 1, m_StartFadeDuration); }
  void FadeOut() { StartFade(m_MasterVolume, 0, 0.5f); }

  void OnFrame() override;
  void OnDestroy() override;

 private:
  struct Entry {
    Engine::Ref<IAudioProximityPoint> Point;
    KippoAudio::AudioPlayerRef Player;
  };

  void Mix(const IAudioProximityPoint& point, KippoAudio::AudioPlayer& player) const;
  void StartFade(float from, float to, float seconds);
  Engine::FrameTask FadeMasterVolume(float from, float to, float seconds);

  float m_StartFadeDuration = 0;
  // The share of the gap that closes in each frame.
  float m_VolumeResponse = 0.5f, m_PitchResponse = 0.5f;
  float m_MasterVolume = 0;
  Engine::TaskHandle m_Fade;
  std::vector<Entry> m_Entries;
};

}  // namespace KippoPlayset::Audio
