/*
 * Plays the animation named after the host's state and moves on from Appear to Idle by itself.
 * Other changes come from outside through SetState.
 */
#include "playsets/kestrow/story/map/HostController.h"

#include "mesh/MeshAnimator.h"
#include "mesh/MeshAnimatorMultiplexer.h"
#include "mesh/MeshAnimatorObserver.h"
#include "playsets/kestrow/common/core/StoryTypes.h"

namespace Kestrow::Map {

void HostController::SetState(HostState state) {
  // Setting the same state again does not restart its animation.
  if (std::exchange(m_State, state) != state) ChangeState();
}

// Without an animation of that name nothing is shown, which is all that Empty needs.
void HostController::ChangeState() { m_Mux->Play(m_Mux->GetAnimator(GetValueName(m_State))); }

void HostController::OnStart() {
  // SetState skips an unchanged state, so the initial one has to be played here.
  ChangeState();
  if (auto* appear = m_Mux->GetAnimator(GetValueName(HostState::Appear)))
    appear->GetSceneObject()
        .GetOrAddComponent<KippoMesh::MeshAnimatorObserver>()
        .StopDelegate.Add<&HostController::OnAppearStop>(*this);
}

void HostController::OnAppearStop(KippoMesh::MeshAnimator& animator) {
  // A stop is not always the end: a pause of the scene also stops animators midway.
  if (animator.IsComplete() && m_State == HostState::Appear) SetState(HostState::Idle);
}

}  // namespace Kestrow::Map

ENGINE_CLASS(Kestrow::Map::HostController)
