/*
 * Shows animations through the multiplexer and reports their ends. Show turns the figure back and
 * starts an animation, while Walk also sets the side that it faces. An animation that runs to its
 * end comes back through OnAnimationFinished as FinishedIdle or FinishedReaction, and the listener
 * chooses what comes next.
 */
#include "playsets/quendle/citizens/CitizenViewController.h"

#include "engine/core/Fields.h"
#include "engine/core/Random.h"
#include "mesh/MeshAnimatorObserver.h"

using namespace Engine;

namespace Quendle::Citizens {

void CitizenViewController::Declare(ClassBuilder& c) {
  c.Field("IdleAnimator", &CitizenViewController::m_IdleAnimator);
  c.Field("WalkAnimator", &CitizenViewController::m_WalkAnimator);
  c.Field("IdleReactionAnimators", &CitizenViewController::m_IdleReactionAnimators);
}

void CitizenViewController::OnStart() {
  for (const auto& animator : m_Multiplexer->GetAnimators())
    animator->GetSceneObject()
        .GetOrAddComponent<KippoMesh::MeshAnimatorObserver>()
        .StopDelegate.Add<&CitizenViewController::OnAnimationFinished>(*this);
}

bool CitizenViewController::IsReacting() const {
  return std::ranges::any_of(m_IdleReactionAnimators,
                             [](const auto& animator) { return animator && animator->IsPlaying(); });
}

void CitizenViewController::Show(KippoMesh::MeshAnimator* animator, const Event<>& began) {
  // Undoes the mirroring that Walk may have left.
  m_Multiplexer->GetTransform().SetLocalScale(Vector3(1, 1, 1));
  if (!animator) return;
  m_Multiplexer->Play(animator, 0);
  began.Raise();
}

void CitizenViewController::Walk(int direction) {
  // Direction 1 gives a scale of -1 and mirrors the figure; -1 leaves it as drawn.
  m_Multiplexer->GetTransform().SetLocalScale(Vector3(static_cast<float>(-direction), 1, 1));
  if (!m_WalkAnimator) return;
  // Walk comes with each step, so a running animation is not started afresh.
  if (!m_WalkAnimator->IsPlaying()) m_Multiplexer->Play(m_WalkAnimator.Get());
  BeganWalk.Raise();
}

void CitizenViewController::React() {
  const int count = static_cast<int>(m_IdleReactionAnimators.size());
  if (IsReacting()) return;
  Show(m_IdleReactionAnimators.at(static_cast<size_t>(Random::Range(0, count))).Get(), BeganReaction);
}

void CitizenViewController::OnAnimationFinished(KippoMesh::MeshAnimator& animator) {
  // An animation cut short reports nothing, and neither does the walk. Of the rest, what is not
  // the idle animation counts as a reaction.
  if (!animator.IsComplete() || m_WalkAnimator == &animator) return;
  (m_IdleAnimator == &animator ? FinishedIdle : FinishedReaction).Raise();
}

}  // namespace Quendle::Citizens

ENGINE_CLASS(Quendle::Citizens::CitizenViewController)
