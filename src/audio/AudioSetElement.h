#pragma once

#include <vector>

#include "audio/AudioPlayerRef.h"
#include "engine/assets/AssetHandle.h"

namespace KippoAudio {

enum class AudioSetElementType { AudioClip = 0, AudioSource = 1 };
enum class AudioSetElementPlaybackMode { PlayOnce = 0, Loop = 1 };

// A sound of a scene: one clip, which may play on several channels at once. Its players stay below it; they
// can be kept and played again.
class AudioSetElement final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // Takes a channel whose sound has ended; else a new one, up to MaxChannels; else it cuts off the sound that
  // began first. None without a clip, and when the app quits.
  AudioPlayerRef Play();
  // Play, rising from silence.
  AudioPlayerRef FadeIn(float duration);
  // Fades all that plays, and stops it then.
  void FadeOut(float duration);
  void Stop();
  bool IsPlaying() const;

  // What Play uses: the element's own settings, or those of the template source where the element says so.
  Engine::AudioClip* GetPlaybackClip() const;
  void SetPlaybackClip(Engine::AudioClip* clip) { m_AudioClip = clip; }
  AudioSetElementPlaybackMode GetPlaybackMode() const;
  void SetPlaybackMode(AudioSetElementPlaybackMode mode) {
    m_Loop = mode == AudioSetElementPlaybackMode::Loop;
  }
  float GetPlaybackVolume() const;
  void SetPlaybackVolume(float volume) { m_Volume = volume; }

  bool IsSourceType() const { return m_Type == AudioSetElementType::AudioSource; }
  // The one that began last comes last.
  const std::vector<Engine::Ref<AudioPlayer>>& GetAudioPlayers() const { return m_AudioPlayers; }

  void OnCreate() override;

 private:
  AudioPlayer* GetExistingAudioPlayerForPlayback();
  Engine::AudioSource& GetAudioSourceForPlayback();
  void SetUpForPlayback(Engine::AudioSource& source) const;
  void OnFadeOutComplete(AudioPlayer* player);

  Engine::AssetHandle<Engine::AudioClip> m_AudioClip;
  // Copied with its whole object for each channel.
  Engine::AssetHandle<Engine::AudioSource> m_AudioSource;
  bool m_Loop = false;
  int m_MaxChannels = 1;
  AudioSetElementType m_Type = AudioSetElementType::AudioClip;
  bool m_UseSourceClip = false, m_UseSourceLoop = false, m_UseSourceVolume = false;
  float m_Volume = 1;

  std::vector<Engine::Ref<AudioPlayer>> m_AudioPlayers;
};

}  // namespace KippoAudio
