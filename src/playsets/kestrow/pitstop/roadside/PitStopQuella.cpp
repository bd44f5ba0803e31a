/*
 * Steps the attendant through her states, once a frame. Idle is the hub: both waves and falling
 * asleep start there, and a finished wave or waking leads back to it. SetState makes every change,
 * noting when the old state ended and showing the animation of the new one. ChooseWhileIdle weighs
 * those end times against the intervals and the vehicle's distance.
 */
#include "playsets/kestrow/pitstop/roadside/PitStopQuella.h"

#include "engine/frame/Clock.h"
#include "engine/scene/Transform.h"
#include "mesh/MeshAnimator.h"
#include "mesh/MeshAnimatorMultiplexer.h"
#include "playsets/kestrow/driving/vehicle/VehicleController.h"

using namespace Engine;
using KippoMesh::MeshAnimator;

namespace Kestrow::PitStop {

void PitStopQuella::Declare(ClassBuilder& c) {
  c.Field("MinWaveRepeatInterval", &PitStopQuella::m_MinWaveRepeatInterval);
  c.Field("WaveReactionDistance", &PitStopQuella::m_WaveReactionDistance);
  c.Field("MinLongWaveRepeatInterval", &PitStopQuella::m_MinLongWaveRepeatInterval);
  c.Field("MinSleepDistance", &PitStopQuella::m_MinSleepDistance);
  c.Field("MinSleepRepeatInterval", &PitStopQuella::m_MinSleepRepeatInterval);
  c.Field("CurrentState", &PitStopQuella::m_CurrentState);
  c.Method("Wave", &PitStopQuella::Wave);
  c.Method("LongWave", &PitStopQuella::LongWave);
  c.Method("Sleep", &PitStopQuella::Sleep);
}

void PitStopQuella::OnFrame() {
  switch (m_CurrentState) {
    case State::Unknown:
      return;
    case State::Idle:
      // Usually the choice is Idle again, which SetState ignores, so the loop and the start time
      // are left alone.
      return SetState(ChooseWhileIdle());
    case State::Wave:
    case State::LongWave:
    case State::WakeUp:
      if (m_CurrentAnimator->IsComplete()) SetState(State::Idle);
      return;
    case State::FallAsleep:
      if (m_CurrentAnimator->IsComplete()) SetState(State::Sleeping);
      return;
    case State::Sleeping:
      // The larger distance counts, or she could sleep on with a vehicle near enough to wave at.
      // By default she wakes within 2.25.
      if (IsVehicleInRange(std::max(m_MinSleepDistance, m_WaveReactionDistance))) SetState(State::WakeUp);
      return;
  }
}

// The order is the priority: a vehicle nearby comes before a long wave, and that before sleep.
PitStopQuella::State PitStopQuella::ChooseWhileIdle() const {
  if (TimeSince(State::Wave) > m_MinWaveRepeatInterval && IsVehicleInRange(m_WaveReactionDistance))
    return State::Wave;
  // This needs no vehicle. The second condition keeps it from following straight on another
  // animation: by default she must have idled for more than 2.5 seconds.
  if (TimeSince(State::LongWave) > m_MinLongWaveRepeatInterval &&
      Time::GetTime() - m_CurrentStateStartTime > m_MinWaveRepeatInterval / 2)
    return State::LongWave;
  // At the start no sleep has ended yet, so with no vehicle near she dozes off as soon as she is
  // idle. Later, more than 5 seconds must pass from the moment she began to wake.
  if (!IsVehicleInRange(m_MinSleepDistance) && TimeSince(State::Sleeping) > m_MinSleepRepeatInterval)
    return State::FallAsleep;
  return State::Idle;
}

void PitStopQuella::LeaveIdle(State state) {
  if (m_CurrentState == State::Idle) SetState(state);
}

void PitStopQuella::SetState(State state) {
  if (state == m_CurrentState) return;
  // This must come before the change of m_CurrentState, as the time belongs to the state being
  // left. A wave that ends at 10 allows the next one after 15, by default.
  m_StateLastEndTimes[static_cast<size_t>(m_CurrentState)] = m_CurrentStateStartTime = Time::GetTime();
  m_CurrentState = state;
  switch (state) {
    case State::Unknown:
      return;
    case State::Idle:
      // That loop runs by itself.
      Show("Idle");
      return;
    case State::Wave:
      return Show("Idle to Excited").Play();
    case State::LongWave:
      return Show("Wave").Play();
    case State::Sleeping:
      return Show("Sleeping Loop").Play();
    case State::FallAsleep:
    case State::WakeUp: {
      MeshAnimator& waking = Show("Sleep to Wakeup");
      // One animation serves both ways: forward she wakes, and in reverse she falls asleep.
      state == State::WakeUp ? waking.Forward() : waking.Reverse();
      return waking.Play();
    }
  }
}

MeshAnimator& PitStopQuella::Show(std::string_view animation) {
  m_CurrentAnimator = m_Multiplexer->GetAnimator(animation);
  m_Multiplexer->Solo(m_CurrentAnimator.Get());
  return *m_CurrentAnimator;
}

float PitStopQuella::TimeSince(State state) const {
  const std::optional<float>& end = m_StateLastEndTimes[static_cast<size_t>(state)];
  // Infinity passes every test for a minimum interval, so nothing has to wait for its first time.
  return end ? Time::GetTime() - *end : INFINITY;
}

bool PitStopQuella::IsVehicleInRange(float range) const {
  const auto* vehicle = Driving::VehicleController::GetCurrent();
  // No vehicle at all counts as out of range, which lets her sleep.
  return vehicle && Vector2::Distance(vehicle->GetPosition(), GetTransform().GetPosition().XY()) < range;
}

}  // namespace Kestrow::PitStop

ENGINE_CLASS(Kestrow::PitStop::PitStopQuella)
