#pragma once

#include <vector>

#include "engine/scene/Lookup.h"
#include "playset/core/audio/IAudioProximityPoint.h"
#include "playset/scene/time/TimeStateTransition.h"

namespace KippoPlayset::Time {

struct TimeStateVolumeTarget {
  static void Declare(Engine::ClassBuilder& c);
  Time::TimeState TimeState = Time::TimeState::Day;
  float VolumeTarget = 0;
};

// Fades a source of music, such as a MusicOnEnable, to its volume for the time of day. Of two volumes for one
// time the last holds.
class TimeStateAudioController final : public TimeStateTransition {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void TimeStateChanged(TimeState timeState) override;

 private:
  bool Step() override;
  void Finish() override;

  // The share of the gap that closes in each step.
  float m_FadeResponse = 0.03f;
  Engine::OnSelf<Audio::IAudioProximityPoint> m_AudioProximityPoint{this};
  std::vector<TimeStateVolumeTarget> m_VolumeTargets;
  float m_TargetVolume = 0;
};

}  // namespace KippoPlayset::Time
