/*
 * Runs a creature that reacts to a tap or an approaching vehicle and then stands again. OnFrame
 * polls the distance and the end of the animation, while SetState does the work of entering a
 * state.
 */
#include "playsets/kestrow/road/creatures/CloudMonster.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace Kestrow::Driving::Interactive {

void CloudMonster::Declare(ClassBuilder& c) {
  c.Field("ReactionDistance", &CloudMonster::m_ReactionDistance);
}

void CloudMonster::SetState(State state) {
  // The new state is stored before the entry work, and setting the present state again does
  // nothing.
  if (std::exchange(m_CurrentState, state) == state) return;
  if (state == State::Standing) {
    GetTouchArea().SetEnabled(true);
    Show("Idle");
  }
  if (state == State::Hit) Play("Hit");
  if (state == State::Die) Destroy(&GetSceneObject());
}

void CloudMonster::OnFrame() {
  if (m_CurrentState == State::Standing)
    WatchVehicle();
  else if (m_CurrentState == State::Unknown || (m_CurrentState == State::Hit && IsAnimationComplete()))
    SetState(State::Standing);
}

void CloudMonster::WatchVehicle() {
  constexpr float RearmDistance = 2;
  std::optional<float> distance = GetVehicleDistance();
  if (!distance) return;
  // One answer for each approach relies on ReactionDistance being at most RearmDistance. With 3, a
  // vehicle at 2.5 would set and clear the flag in one call.
  if (*distance < m_ReactionDistance && !std::exchange(m_HasAnsweredVehicle, true)) SetState(State::Hit);
  if (*distance > RearmDistance) m_HasAnsweredVehicle = false;
}

void CloudMonster::OnTouchDown() {
  if (m_CurrentState == State::Standing) SetState(State::Hit);
}

}  // namespace Kestrow::Driving::Interactive

ENGINE_CLASS(Kestrow::Driving::Interactive::CloudMonster)
