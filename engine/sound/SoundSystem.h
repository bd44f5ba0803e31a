#pragma once

#include <cstdint>
#include <future>
#include <memory>
#include <span>
#include <string>
#include <thread>
#include <vector>

#include "engine/frame/WorldSystem.h"
#include "engine/sound/AudioSource.h"
#include "engine/sound/SoundDevice.h"
#include "engine/sound/WavWriter.h"

namespace Engine {

// Plays the sounds of the running world. It counts the time of every sound frame by frame, whether it is
// heard or not, so that a play without sound card goes exactly like one with it. Sounds of volume 0 only
// count; of more sounds than the device can play, the quietest do.
//
// Children drum with all fingers, so it holds the level: of the copies of one sound only the three newest are
// heard, and short sounds together get little louder than the loudest of them (ducking).
class SoundSystem final : public WorldSystem {
 public:
  static SoundSystem& Get();
  SoundSystem();
  ~SoundSystem() override;

  // At first nothing is heard. A window run plays on the sound card. When there is none, or it goes away,
  // that is logged, and the app goes on unheard until there is one again. False for none.
  bool UseCard();
  // Tests and plays without window can mix in memory instead, in step with the frames.
  bool UseMemory();
  // What the last frame mixed in memory: pairs of left and right, SoundDevice::Rate a second.
  std::span<const int16_t> GetSamples() const { return m_Samples; }
  // Mixes in memory and writes all of it to a WAV file, until the world ends. False when that fails.
  bool Record(const std::string& path);
  // Completes the file. False when some of it could not be written.
  bool FlushRecording() { return !m_Recording || m_Recording->Flush(); }

  float GetVolume() const { return m_Volume; }
  void SetVolume(float volume);
  // See AudioListener.
  void SetSceneVolume(float volume);
  // Without the volume of all.
  float GetVolumeOf(const AudioSource& source) const;

  // For a clip that was loaded, and will be heard before long.
  void Prepare(const AudioClip& clip) {
    if (m_Device) m_Device->Prepare(clip);
  }

  // For AudioSource. All but Play take a source that has a voice.
  void Play(AudioSource& source);
  void Pause(AudioSource& source);
  void Stop(AudioSource& source);
  bool IsPaused(const AudioSource& source) const;
  double GetTime(const AudioSource& source) const;
  void SetTime(AudioSource& source, double seconds);
  // Its volume, pitch, pan or loop flag is another one now.
  void Change(AudioSource& source);

  void OnInput() override;
  void OnFrameEnd() override;
  void OnPause(bool isPaused) override;

 private:
  struct Voice {
    Ref<AudioSource> Source;
    // In sample frames of the clip.
    double Position = 0;
    bool IsPaused = false;
    // Other copies of its sound are heard in its place.
    bool IsCrowdedOut = false;
    // 0 while it is not heard.
    unsigned Channel = 0;
  };
  void UseDevice(std::unique_ptr<SoundDevice> device);
  // Gives the device back and opens the sound card, if it is wanted, on another thread: a sound server that
  // hangs would hold up the app for half a minute. There is one device at a time, so one thread does both.
  void ChangeCard(bool isWanted);
  // Sound servers start anew, and speakers are unplugged and come back.
  void KeepCard();
  SoundSettings GetSettings(const AudioSource& source) const;
  void Hear(Voice& voice);
  // See AudioSource::IsInStep.
  void CatchUp(Voice& voice) const;
  // For a voice that is about to be heard: silences the copy that is one too many, which may be itself.
  void ThinOutCopies(Voice& voice);
  void Silence(Voice& voice);
  void Advance(Voice& voice, int64_t frameCount);
  void End(Voice& voice);

  std::unique_ptr<SoundDevice> m_Device;
  bool m_IsCard = false;
  // What ChangeCard will have opened; null when there is no card.
  std::future<std::unique_ptr<SoundDevice>> m_NextCard;
  std::jthread m_CardThread;
  // In real time.
  float m_NextSearch = 0;
  std::vector<Voice> m_Voices;
  float m_Volume = 1, m_SceneVolume = 1;
  // What short sounds are turned down to.
  float m_Ducking = 1;
  // Sample frames since the world began.
  int64_t m_FrameCount;
  std::vector<int16_t> m_Samples;
  std::unique_ptr<WavWriter> m_Recording;
};

}  // namespace Engine
