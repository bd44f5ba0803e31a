/*
 * Drives a one-way state machine from waiting to popping to removal. OnFrame moves it on by
 * vehicle distance and animation end, OnTouchDown by finger, and both go through SetState, which
 * does the entry work of a state.
 */
#include "playsets/kestrow/road/creatures/Balloon.h"

#include "audio/AudioManager.h"
#include "engine/core/Fields.h"

using namespace Engine;
using namespace KippoAudio;

namespace Kestrow::Driving::Interactive {

void Balloon::Declare(ClassBuilder& c) { c.Field("ReactionDistance", &Balloon::m_ReactionDistance); }

void Balloon::SetState(State state) {
  if (std::exchange(m_CurrentState, state) == state) return;
  if (state == State::Idle) {
    // The first request for the touch area creates it, so no tap arrives before this state.
    GetTouchArea().SetEnabled(true);
    Show("Idle");
  }
  if (state == State::Hit) {
    PlayPop();
    Show("Hit");
  }
  if (state == State::Die) Destroy(&GetSceneObject());
}

void Balloon::PlayPop() {
  AudioPlayerRef player = m_AudioSet ? m_AudioSet->Play("Pop") : nullptr;
  // The sound outlasts the balloon: the manager keeps the player until both have ended.
  if (AudioManager* manager = AudioManager::GetInstance(); manager && player)
    manager->Play(&player->GetSource(), nullptr);
}

void Balloon::OnFrame() {
  if (m_CurrentState == State::Unknown)
    SetState(State::Idle);
  else if (m_CurrentState == State::Idle && GetVehicleDistance().value_or(INFINITY) < m_ReactionDistance)
    SetState(State::Hit);
  else if (m_CurrentState == State::Hit && IsAnimationComplete())
    SetState(State::Die);
}

void Balloon::OnTouchDown() {
  if (m_CurrentState == State::Idle) {
    SetState(State::Hit);
  } else if (m_CurrentState == State::Hit) {
    // Entering Die makes no sound, so the second tap has to play its own pop.
    PlayPop();
    SetState(State::Die);
  }
}

}  // namespace Kestrow::Driving::Interactive

ENGINE_CLASS(Kestrow::Driving::Interactive::Balloon)
