/*
 * Moves between two animators, with m_Trick as the state: null while "Idle" shows, set while "Hit"
 * does. Answer starts a trick or notes that another is wanted, and OnFrame waits for the trick to
 * stop and picks what follows.
 */
#include "app/toys/Friend.h"

#include "app/toys/Sounds.h"
#include "engine/core/Random.h"

using namespace Engine;
using namespace KippoMesh;

namespace KippoApp::Toys {

void Friend::Declare(ClassBuilder& c) {
  c.Field("Sound", &Friend::m_Sound);
  c.Field("Pitch", &Friend::m_Pitch);
  c.Method("Answer", &Friend::Answer);
}

MeshAnimator& Friend::Play(std::string_view key, float progress) {
  const Ref<MeshAnimator> animator = m_Pictures->GetAnimator(key);
  m_Pictures->Play(animator.Get(), animator->RatioToIndex(progress));
  return *animator;
}

// Neighbours do not blink in step.
void Friend::OnStart() { Play("Idle", Random::Value()); }

void Friend::Answer() {
  m_Bounce->Trigger();
  PlaySound(m_Sound.Get(), GetTransform(), m_Pitch);
  // A touch at 0.8 of the trick earns another one, a touch at 0.5 does not.
  if (m_Trick)
    m_PlaysAgain = m_Trick->GetProgress() > 0.7f;
  else
    m_Trick = &Play("Hit");
}

void Friend::OnFrame() {
  if (!m_Trick || m_Trick->IsPlaying()) return;
  m_Trick = nullptr;
  if (std::exchange(m_PlaysAgain, false))
    m_Trick = &Play("Hit");
  else
    Play("Idle");
}

}  // namespace KippoApp::Toys

ENGINE_CLASS(KippoApp::Toys::Friend)
