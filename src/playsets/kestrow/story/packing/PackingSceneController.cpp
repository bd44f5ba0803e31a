/*
 * Decides when the packing scene ends and where Tazzle looks meanwhile. Things in the scene report
 * activity through the static KeepAlive, and OnFrame measures the idle time from the last report.
 * Enough packed things or a shut lid lead to Navigate, as does the exit button; it closes the lid
 * and sends Tazzle off, and the next scene is loaded only when that has finished.
 */
#include "playsets/kestrow/story/packing/PackingSceneController.h"

#include "app/buttons/ProjectHomeButtonHandler.h"
#include "engine/core/PerWorld.h"
#include "engine/core/Random.h"
#include "engine/frame/Clock.h"
#include "playsets/kestrow/story/packing/Clothesline.h"
#include "playsets/kestrow/story/packing/Clothing.h"
#include "playsets/kestrow/story/packing/PackingExitButton.h"
#include "playsets/kestrow/story/packing/Suitcase.h"
#include "playsets/kestrow/story/packing/SuitcaseLid.h"
#include "playsets/kestrow/story/tazzle/TazzleFace.h"

using namespace Engine;
using Kestrow::Tazzle::TazzleController;
using Kestrow::Tazzle::TazzleState;

namespace Kestrow::Packing {

namespace {

// In seconds.
constexpr float ShutLidDelay = 0.1f, IdleGazeDelay = 4, IdleGazeInterval = 1.75f;

// Null when no controller is there, which KeepAlive lets pass.
PerWorld<Ref<PackingSceneController>> s_Current;

}  // namespace

void PackingSceneController::Declare(ClassBuilder& c) {
  c.Field("NextScene", &PackingSceneController::m_NextScene);
  c.Field("AutoExitTime", &PackingSceneController::m_AutoExitTime);
  c.Field("MinimumItemsForAutoExit", &PackingSceneController::m_MinimumItemsForAutoExit);
}

PackingSceneController* PackingSceneController::GetCurrent() { return s_Current.Get().Get(); }

void PackingSceneController::KeepAlive() {
  if (PackingSceneController* current = GetCurrent()) current->m_LastActivityTime = Time::GetTime();
}

PackingExitButton& PackingSceneController::GetContinueButton() { return *m_ContinueButton; }

void PackingSceneController::ShowHomeButton() {
  if (m_ProjectHomeButtonHandler) m_ProjectHomeButtonHandler->InitHomeButton();
}

void PackingSceneController::OnCreate() {
  Core::SceneController::OnCreate();
  *s_Current = this;
}

void PackingSceneController::OnEnable() {
  Core::SceneController::OnEnable();
  *s_Current = this;
  m_IsNavigating = false;
  // Comes after the controller has registered itself, so that its own idle time starts afresh.
  KeepAlive();
}

void PackingSceneController::OnDisable() {
  // Another controller may have registered since, and must not be cleared.
  if (GetCurrent() == this) *s_Current = nullptr;
}

void PackingSceneController::OnStart() {
  Core::SceneController::OnStart();
  m_Tazzle->PlayInAnimation();
}

void PackingSceneController::OnFrame() {
  if (m_IsNavigating) return;
  float now = Time::GetTime(), idleTime = now - m_LastActivityTime;
  bool isPacked = m_Suitcase->GetCount() >= m_MinimumItemsForAutoExit;
  // A lid that has not finished opening for the first time does not count as shut, or the scene
  // could end as it starts.
  bool isShut =
      m_SuitcaseLid->IsFirstOpenComplete() && m_SuitcaseLid->IsFullyClosed() && !m_SuitcaseLid->IsDragging();

  // With enough packed, the lid may stand open but the wait is the longer m_AutoExitTime. A shut
  // lid ends the scene after 0.1 seconds, however little is packed.
  if ((isPacked && idleTime > m_AutoExitTime) || (isShut && idleTime > ShutLidDelay)) {
    Navigate();
  } else if (idleTime > IdleGazeDelay && now - m_LastIdleAnimationTime > IdleGazeInterval) {
    m_LastIdleAnimationTime = now;
    MoveIdleGaze();
  }
}

// From nothing to the lid, on to a piece of clothing, and back to nothing.
void PackingSceneController::MoveIdleGaze() {
  Transform& lid = m_SuitcaseLid->GetTransform();
  if (IsTazzleLookingAt(nullptr)) return TazzleLookAt(lid, true);
  if (IsTazzleLookingAt(&lid)) {
    // Never the last slot.
    if (Clothing* piece = m_Clothesline->GetClothing(Random::Range(0, m_Clothesline->GetSlotCount() - 1)))
      return TazzleLookAt(piece->GetTransform(), true);
  }
  // Also reached from the lid when the slot drawn is empty.
  m_Tazzle->LookForward();
}

bool PackingSceneController::Navigate() {
  // Sets the flag and tests its former value in one step, so only the first call goes on. OnEnable
  // clears it again.
  if (std::exchange(m_IsNavigating, true)) return false;
  m_SuitcaseLid->Close();
  m_Tazzle->CheerAndLeave(TazzleController::Completion::Method<&PackingSceneController::OnTazzleGone>(*this));
  StopSceneAudio();
  return true;
}

void PackingSceneController::OnTazzleGone() { NavigateToScene(m_NextScene); }

bool PackingSceneController::IsTazzleIn() {
  TazzleState state = m_Tazzle->GetState();
  return state != TazzleState::Unknown && state != TazzleState::In && state != TazzleState::Out;
}

bool PackingSceneController::IsTazzleLookingAt(const Transform* target) {
  return m_Tazzle->GetFace().GetLookTarget() == target;
}

void PackingSceneController::TazzleLookAt(Transform& target, bool forceRefocus) {
  // Without forceRefocus a gaze that already has a target is left alone, and outside Idle nothing
  // turns it.
  if (m_Tazzle->GetState() == TazzleState::Idle && (forceRefocus || IsTazzleLookingAt(nullptr)))
    m_Tazzle->LookAt(&target);
}

void PackingSceneController::TazzleStopLookingAt(Transform& target) {
  // A gaze that has since moved to something else stays there.
  if (IsTazzleLookingAt(&target)) m_Tazzle->LookForward();
}

}  // namespace Kestrow::Packing

ENGINE_CLASS(Kestrow::Packing::PackingSceneController)
