#pragma once

#include <span>
#include <string_view>
#include <vector>

#include "engine/sound/AudioSource.h"
#include "playsets/kestrow/driving/audio/VehicleAudioClipSet.h"

namespace Kestrow::Driving {

// What started a rev.
enum class VehicleAudioRevType { Unknown = 0, Drag = 1, Motor = 2 };

// One sound of a vehicle: a child of its VehicleAudio with a clip set, and up to three voices that are added
// to that child lazily. A fourth sound steals the oldest voice. Without the child it is silent.
class VehicleAudioChannel {
 public:
  struct Voice {
    Engine::Ref<Engine::AudioSource> Source;
    VehicleAudioRevType RevType = VehicleAudioRevType::Unknown;
  };

  explicit VehicleAudioChannel(std::string_view name) : m_Name(name) {}
  void Connect(const Engine::SceneObject& parent, float masterGain);

  float GetGain() const { return m_Gain; }
  // Those that play come first, and of these the newest.
  std::span<Voice> GetVoices();
  // The first voice, or null.
  Engine::AudioSource* FindAnySource();
  // Seconds since the newest voice that still plays was started; infinite when none plays.
  float GetTimeSinceLastPlayed();
  // From 0 to 1 while the newest voice gets from one share of its clip to the other; 1 when none plays.
  float GetFxMultiplier(float min, float max);

  // The next clip at the channel's gain. Null without the child.
  Engine::AudioSource* PlayOnce(VehicleAudioRevType revType = VehicleAudioRevType::Unknown);
  // Starts the first voice unless it plays already, and leaves its volume alone.
  void KeepPlaying(bool isLoop);
  void Stop();

 private:
  Engine::AudioSource* FindNewestPlaying();
  Voice& AddVoice();
  void Start(Engine::AudioSource& source, bool isLoop);

  std::string_view m_Name;
  Engine::Ref<VehicleAudioClipSet> m_ClipSet;
  float m_Gain = 0;
  std::vector<Voice> m_Voices;
};

}  // namespace Kestrow::Driving
