/*
 * Plays one animation per state and finds it by the state's name. When an animation runs to its
 * end, the observer's stop delegate leads to OnStateComplete, which goes back to Idle unless the
 * state was Out, and then calls the completion. Only one completion is held, and a change of state
 * clears it. The live face is shown in Idle alone, and is stepped after the body.
 */
#include "playsets/kestrow/story/tazzle/TazzleController.h"

#include "engine/core/Random.h"
#include "mesh/MeshAnimator.h"
#include "mesh/MeshAnimatorMultiplexer.h"
#include "mesh/MeshAnimatorObserver.h"
#include "playsets/kestrow/common/core/StoryTypes.h"
#include "playsets/kestrow/story/tazzle/TazzleFace.h"
#include "touch/MeshTouchArea.h"
#include "touch/TouchAreaObserver.h"
#include "utils/motion/BounceScaleBehaviour.h"

using namespace Engine;
using KippoMesh::MeshAnimator;
using KippoTouch::TouchAreaObserver;

namespace Kestrow::Tazzle {

void TazzleController::Declare(ClassBuilder& c) {
  // For plays to read.
  c.Field("State", &TazzleController::m_State);
}

TazzleFace& TazzleController::GetFace() { return *m_Face; }

void TazzleController::OnStart() {
  m_TouchArea->GetSceneObject().GetOrAddComponent<TouchAreaObserver>().SetTouchDownDelegate(
      TouchAreaObserver::Delegate::Method<&TazzleController::OnTouchDown>(*this));
}

// Late, when the body has its frame: else the eyes would lag behind the head.
void TazzleController::OnLateFrame() {
  if (!m_IsPaused) UpdateFace();
}

void TazzleController::ActivateState(TazzleState state) {
  if (state == m_State) return;
  MeshAnimator* animator = m_Animations->GetAnimator(GetValueName(state));
  if (!animator) return;

  animator->GetSceneObject()
      .GetOrAddComponent<KippoMesh::MeshAnimatorObserver>()
      .StopDelegate.Add<&TazzleController::OnAnimatorStop>(*this);
  m_Animations->Play(animator, 0);

  m_State = state;
  // Belongs to the state that was just left. Play sets its own only after this.
  m_StateCompleteAction = nullptr;
  m_TouchArea->SetDirty(true);
  // Done at once, so that the eyes come or go together with the body's change. It moves the anchor
  // first, and the eyes are then centred on it without a drift from their old offset.
  UpdateFace();
  m_Face->LookForwardImmediate();
}

void TazzleController::Play(TazzleState state, Completion completion) {
  // If the state is already active, its animation is not restarted, and the new completion
  // replaces the one that was waiting.
  ActivateState(state);
  m_StateCompleteAction = std::move(completion);
}

void TazzleController::PlayHappyReaction(Completion completion) {
  Play(Random::Range(0, 2) == 0 ? TazzleState::Ooh : TazzleState::Meow, std::move(completion));
}

void TazzleController::CheerAndLeave(Completion completion) {
  // Kept apart because the happy reaction needs the completion slot for Leave, which later hands
  // this one on to Out. Pokes cannot break the chain, since they change the state only in Idle.
  m_AfterLeaving = std::move(completion);
  PlayHappyReaction(Completion::Method<&TazzleController::Leave>(*this));
}

void TazzleController::OnAnimatorStop(MeshAnimator& animator) {
  // One that ended earlier still reads as complete when the multiplexer stops it for the next.
  if (animator.IsComplete() && &animator == m_Animations->GetAnimator()) OnStateComplete(m_State);
}

void TazzleController::OnStateComplete(TazzleState state) {
  // Taken out before Idle is activated, which would clear it, and called last, so that it can
  // start another state that Idle does not override.
  Completion action = std::exchange(m_StateCompleteAction, nullptr);
  if (state != TazzleState::Out) ActivateState(TazzleState::Idle);
  action(state);
}

void TazzleController::OnTouchDown() {
  if (m_BounceScale) m_BounceScale->Trigger();
  ReactToPoke();
}

void TazzleController::ReactToPoke() {
  // Only pokes that find it idle are counted: the first giggles, the second purrs, the third
  // giggles again.
  if (m_State == TazzleState::Idle)
    ActivateState(m_PokeCount++ % 2 == 0 ? TazzleState::Giggle : TazzleState::Purr);
}

void TazzleController::LookAt(Transform* target, bool interrupt) {
  // Cuts short whatever else is playing, and its completion is dropped with it.
  if (interrupt) ActivateState(TazzleState::Idle);
  m_Face->SetLookTarget(target);
}

void TazzleController::UpdateFace() {
  // All other animations have their eyes drawn in.
  bool isIdle = m_State == TazzleState::Idle;
  m_Face->GetSceneObject().SetActive(isIdle);
  if (!isIdle) return;
  // The anchor comes first, because TrackLookTarget places the eyes by its bounds.
  m_Face->UpdateAnchor(m_Animations->GetAnimator()->GetCurrentIndex());
  m_Face->UpdateBlink();
  m_Face->TrackLookTarget();
}

}  // namespace Kestrow::Tazzle

ENGINE_CLASS(Kestrow::Tazzle::TazzleController)
