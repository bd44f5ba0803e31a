/*
 * Alternates between a resting animation and one that releases particles as the vehicle passes.
 * OnFrame makes all the transitions, and a flag set at the release holds back the next hit until
 * the vehicle has moved off.
 */
#include "playsets/kestrow/road/creatures/Dandelions.h"

#include "engine/core/Fields.h"
#include "engine/particles/ParticleEmitter.h"
#include "playsets/kestrow/road/creatures/Passing.h"

using namespace Engine;

namespace Kestrow::Driving::Interactive {

void Dandelions::SetState(State state) {
  if (std::exchange(m_CurrentState, state) == state) return;
  if (state == State::Idle) Show("Idle");
  if (state == State::Hit) Play("Hit");
}

void Dandelions::OnFrame() {
  // Compared with a squared length, so the distance itself is about 1.58.
  constexpr float RearmDistanceSquared = 2.5f;
  if (m_CurrentState == State::Idle) {
    if (auto way = GetWayToVehicle(GetTransform()); way && way->LengthSquared() > RearmDistanceSquared)
      m_WasHit = false;
    if (!m_WasHit && IsVehiclePassing(GetTransform())) SetState(State::Hit);
    return;
  }
  // The release is checked before the return to Idle below, while the state is still Hit.
  if (m_CurrentState == State::Hit && GetCurrentAnimator() && GetCurrentAnimator()->GetCurrentIndex() == 1) {
    if (auto* seeds = m_Seeds ? m_Seeds->GetComponent<ParticleEmitter>() : nullptr) seeds->Play();
    m_WasHit = true;
  }
  if (m_CurrentState == State::Unknown || IsAnimationComplete()) SetState(State::Idle);
}

}  // namespace Kestrow::Driving::Interactive

ENGINE_CLASS(Kestrow::Driving::Interactive::DandelionParticles)
ENGINE_CLASS(Kestrow::Driving::Interactive::Dandelions)
