/*
 * Runs on one timer and on the ends of animations. The timer ends a walk at once, but a rest lasts
 * until the idle animation has finished, since a walk starts only in FinishedIdle. While walking,
 * an update just raises RequestWalk. The timer stands still during a reaction.
 */
#include "playsets/quendle/citizens/CitizenBehaviourController.h"

#include "engine/core/Fields.h"
#include "engine/core/Random.h"
#include "engine/frame/Clock.h"

using namespace Engine;

namespace Quendle::Citizens {

void CitizenBehaviourController::Declare(ClassBuilder& c) {
  c.Field("WalkSpeed", &CitizenBehaviourController::m_WalkSpeed);
  c.Field("IdleTime", &CitizenBehaviourController::m_IdleTime);
  c.Field("WalkTime", &CitizenBehaviourController::m_WalkTime);
}

void CitizenBehaviourController::OnEnable() {
  Subscribe<&CitizenViewController::FinishedIdle, &CitizenBehaviourController::FinishedIdle>(m_View);
  Subscribe<&CitizenViewController::FinishedReaction, &CitizenBehaviourController::BeganIdle>(m_View);
}

void CitizenBehaviourController::UpdateCitizenBehaviourController() {
  if (m_View->IsReacting()) return;
  m_TimeLeft -= Time::GetFrameStep();
  if (m_IsWalking) m_TimeLeft < 0 ? BeganIdle() : RequestWalk.Raise();
}

void CitizenBehaviourController::BeganIdle() {
  m_IsWalking = false;
  m_TimeLeft = Random::Range(m_IdleTime.X, m_IdleTime.Y);
  m_View->Idle();
}

void CitizenBehaviourController::BeganWalk() {
  m_IsWalking = true;
  // Six of the ten values, 0 to 5, go left.
  m_WalkDirection = Random::Range(0, 10) < 6 ? -1 : 1;
  m_TimeLeft = Random::Range(m_WalkTime.X, m_WalkTime.Y);
}

void CitizenBehaviourController::FinishedIdle() {
  constexpr float ReactionChance = 0.35f;
  if (m_TimeLeft <= 0) return BeganWalk();
  // With time left, about 35 in 100 finished idles lead to a reaction.
  if (Random::Value() > ReactionChance) return m_View->Idle();
  m_View->React();
  m_Voice->Call();
}

void CitizenBehaviourController::ForceReaction() {
  if (m_View->IsReacting()) return;
  // Has to come before React, or the idle animation would take the place of the reaction.
  BeganIdle();
  m_View->React();
  m_Voice->Answer();
}

}  // namespace Quendle::Citizens

ENGINE_CLASS(Quendle::Citizens::CitizenBehaviourController)
