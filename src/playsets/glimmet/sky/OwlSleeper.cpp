/*
 * Passes changes of the time of day on to a character's rig as sleep messages. OnEnable registers
 * for those changes and starts FallAsleep, which waits for the audio gate and then sends one Night
 * and one Day itself, whatever the manager's time is.
 */
#include "playsets/glimmet/sky/OwlSleeper.h"

#include "playset/core/audio/AudioGate.h"

using namespace Engine;

namespace Glimmet::Rigs {

using KippoPlayset::Time::TimeState;

void OwlSleeper::Declare(ClassBuilder& c) { c.Field("MessageDispatcher", &OwlSleeper::m_MessageDispatcher); }

void OwlSleeper::OnEnable() {
  RegisterWith(KippoPlayset::Time::TimeStateManager::GetInstance());
  StartTask(FallAsleep());
}

FrameTask OwlSleeper::FallAsleep() {
  // A snore that starts before the gate is open would never be heard.
  do {
    // This waits at least one frame, even if the gate is already open.
    co_await NextFrame();
  } while (!KippoPlayset::Audio::AudioGate::IsOpen());
  TimeStateChanged(TimeState::Night);
  TimeStateChanged(TimeState::Day);
}

void OwlSleeper::TimeStateChanged(TimeState timeState) {
  if (m_MessageDispatcher)
    m_MessageDispatcher->DispatchMessage(
        KippoPlayset::Rigs::Behaviours::TriggerSleepMessage(timeState == TimeState::Day));
}

}  // namespace Glimmet::Rigs

ENGINE_CLASS(Glimmet::Rigs::OwlSleeper)
