/*
 * Runs creatures that stand, react and stand again. OnFrame watches the vehicle while standing and
 * returns there once the reaction has played, and taps enter the same reaction through SetState.
 * Derived classes add to it by overriding OnHit.
 */
#include "playsets/kestrow/road/creatures/Bystander.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace Kestrow::Driving::Interactive {

void Bystander::Declare(ClassBuilder& c) { c.Field("ReactionDistance", &Bystander::m_ReactionDistance); }

void Bystander::SetState(State state) {
  if (std::exchange(m_CurrentState, state) == state) return;
  if (state == State::Standing) {
    GetTouchArea().SetEnabled(true);
    Show("Idle");
  }
  if (state == State::Hit) {
    OnHit();
    Play("Hit");
  }
  if (state == State::Die) Destroy(&GetSceneObject());
}

void Bystander::OnFrame() {
  if (m_CurrentState == State::Standing)
    WatchVehicle();
  else if (m_CurrentState == State::Unknown || (m_CurrentState == State::Hit && IsAnimationComplete()))
    SetState(State::Standing);
}

void Bystander::WatchVehicle() {
  constexpr float RearmDistance = 2;
  std::optional<float> distance = GetVehicleDistance();
  if (!distance) return;
  // The exchange comes second, so the flag is set only by a vehicle that is near. It then blocks
  // another hit until the vehicle has gone beyond RearmDistance.
  if (*distance < m_ReactionDistance && !std::exchange(m_HasAnsweredVehicle, true)) SetState(State::Hit);
  if (*distance > RearmDistance) m_HasAnsweredVehicle = false;
}

void Bystander::OnTouchDown() {
  // A tap leaves the flag alone, so the vehicle can still set off its own reaction afterwards.
  if (m_CurrentState == State::Standing) SetState(State::Hit);
}

void Burrowkin::OnHit() {
  if (m_AudioSet) m_AudioSet->Play("PopUp");
}

}  // namespace Kestrow::Driving::Interactive

ENGINE_CLASS(Kestrow::Driving::Interactive::CloudMonster)
ENGINE_CLASS(Kestrow::Driving::Interactive::Goat)
ENGINE_CLASS(Kestrow::Driving::Interactive::Burrowkin)
