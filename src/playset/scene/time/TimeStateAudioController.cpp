/*
 * Eases the volume of an audio source towards the one listed for the new time of day.
 * TimeStateChanged picks the goal, the base class then runs Step once a frame until the gap is
 * tiny, and Finish sets the goal exactly.
 */
#include "playset/scene/time/TimeStateAudioController.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace KippoPlayset::Time {

void TimeStateVolumeTarget::Declare(ClassBuilder& c) {
  c.Field("TimeState", &TimeStateVolumeTarget::TimeState);
  c.Field("VolumeTarget", &TimeStateVolumeTarget::VolumeTarget);
}

void TimeStateAudioController::Declare(ClassBuilder& c) {
  c.Field("FadeResponse", &TimeStateAudioController::m_FadeResponse);
  c.Field("AudioProximityPoint", &TimeStateAudioController::m_AudioProximityPoint);
  c.Field("VolumeTargets", &TimeStateAudioController::m_VolumeTargets);
  c.Field("TargetVolume", &TimeStateAudioController::m_TargetVolume);
}

void TimeStateAudioController::TimeStateChanged(TimeState timeState) {
  // Without an entry for this time the former goal stays. The goal is set before the base call,
  // which may start the steps.
  for (const TimeStateVolumeTarget& target : m_VolumeTargets)
    if (target.TimeState == timeState) m_TargetVolume = Clamp01(target.VolumeTarget);
  TimeStateTransition::TimeStateChanged(timeState);
}

bool TimeStateAudioController::Step() {
  if (!m_AudioProximityPoint) return false;
  // From 0 towards 1 at a response of 0.03 the volume goes to 0.03, then to 0.0591.
  m_AudioProximityPoint->SetVolume(Lerp(m_AudioProximityPoint->GetVolume(), m_TargetVolume, m_FadeResponse));
  return std::abs(m_TargetVolume - m_AudioProximityPoint->GetVolume()) > 1e-4f;
}

void TimeStateAudioController::Finish() {
  if (m_AudioProximityPoint) m_AudioProximityPoint->SetVolume(m_TargetVolume);
}

}  // namespace KippoPlayset::Time

ENGINE_CLASS(KippoPlayset::Time::TimeStateAudioController)
