/*
 * Turns the calls Greet and Relax into a state, and lets the state pick what the multiplexer
 * plays. A greeting is drawn at random from the list for the story's location or from the
 * defaults, and its intro, where there is one, plays first. OnFrame then watches for the end of
 * that intro and hands over to the loop. Where an animator cannot be found on the way, the
 * character goes back to idling.
 */
#include "playsets/kestrow/driving/arrival/ArrivalCharacter.h"

#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "playsets/kestrow/common/core/StoryManager.h"

using namespace Engine;
using KippoMesh::MeshAnimator;

namespace Kestrow::Destination {

void ArrivalCharacter::LocationGreeting::Declare(ClassBuilder& c) {
  c.Field("LocationType", &LocationGreeting::Location);
  c.Field("Greetings", &LocationGreeting::Greetings);
}

void ArrivalCharacter::Declare(ClassBuilder& c) {
  c.Field("CharacterType", &ArrivalCharacter::m_CharacterType);
  c.Field("IdleLoop", &ArrivalCharacter::m_IdleLoop);
  c.Field("DefaultGreetings", &ArrivalCharacter::m_DefaultGreetings);
  c.Field("LocationGreetings", &ArrivalCharacter::m_LocationGreetings);
}

void ArrivalCharacter::SetState(State state) {
  // The new state is stored before anything plays, so Relax, called from inside PlayOrRelax, sees
  // Greeting and really returns to Idle. A second Greet during a greeting does nothing.
  if (std::exchange(m_CurrentState, state) == state) return;
  if (state == State::Idle) m_AnimationMux->Solo(m_AnimationMux->GetAnimator(m_IdleLoop));
  if (state == State::Greeting) PlayOrRelax(GetGreetingAnimation());
}

MeshAnimator* ArrivalCharacter::GetGreetingAnimation() {
  const std::vector<std::string>* greetings = &m_DefaultGreetings;
  if (const auto* story = Core::StoryManager::GetInstance()) {
    auto local = std::ranges::find(m_LocationGreetings, story->GetLocation(), &LocationGreeting::Location);
    // A location listed with no greetings counts as not listed, so the defaults apply.
    if (local != m_LocationGreetings.end() && !local->Greetings.empty()) greetings = &local->Greetings;
  }
  if (greetings->empty()) {
    Log::Error(this, "ArrivalCharacter {0} has no animations", GetName());
    return nullptr;
  }

  const std::string& name =
      (*greetings)[static_cast<size_t>(Random::Range(0, static_cast<int>(greetings->size())))];
  MeshAnimator* intro = name.ends_with("Loop") ? m_AnimationMux->GetAnimator(name + "In") : nullptr;
  return intro ? intro : m_AnimationMux->GetAnimator(name);
}

void ArrivalCharacter::PlayOrRelax(MeshAnimator* greeting) {
  if (!greeting) return Relax();
  m_AnimationMux->Solo(greeting);
  greeting->Play();
}

void ArrivalCharacter::OnFrame() {
  if (m_CurrentState != State::Greeting) return;
  const MeshAnimator* shown = m_AnimationMux->GetAnimator();
  if (!shown || !shown->IsComplete()) return;
  std::string_view name = shown->GetName();
  // From "ExcitedLoopIn" this cuts two letters and plays "ExcitedLoop".
  if (name.ends_with("In")) PlayOrRelax(m_AnimationMux->GetAnimator(name.substr(0, name.size() - 2)));
}

}  // namespace Kestrow::Destination

ENGINE_CLASS(Kestrow::Destination::ArrivalCharacter)
