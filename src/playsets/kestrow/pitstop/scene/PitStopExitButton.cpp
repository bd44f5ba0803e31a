/*
 * Shows itself at the start, and on a tap plays the feedback and starts a task that leaves the
 * stop a tenth of a second later. The touch area is off from the tap until that task knows whether
 * the change of scene was accepted, and comes on again if it was not.
 */
#include "playsets/kestrow/pitstop/scene/PitStopExitButton.h"

#include "engine/core/Fields.h"
#include "navigation/SceneNavigator.h"
#include "playsets/kestrow/pitstop/scene/PitStopSceneController.h"
#include "touch/TouchArea.h"

using namespace Engine;

namespace Kestrow::PitStop {

void PitStopExitButton::Declare(ClassBuilder& c) {
  c.Field("OverrideControllerScene", &PitStopExitButton::m_OverrideControllerScene);
  c.Field("NextScene", &PitStopExitButton::m_NextScene);
}

void PitStopExitButton::OnStart() {
  ContinueButton::OnStart();
  Appear();
}

void PitStopExitButton::OnTap() {
  PlayTapFeedback();
  // Without a navigator no task runs, so the area stays on: nothing would switch it on again.
  if (Navigate()) GetTouchArea().SetEnabled(false);
}

bool PitStopExitButton::Navigate() {
  if (!KippoNavigation::SceneNavigator::GetInstance()) return false;
  StartTask(NavigateAsync());
  return true;
}

FrameTask PitStopExitButton::NavigateAsync() {
  co_await Seconds(0.1f);
  if (m_OverrideControllerScene) {
    GetTouchArea().SetEnabled(!PitStopSceneController::NavigateToScene(m_NextScene));
    co_return;
  }
  Ref<PitStopSceneController> scene = GetComponentInParents<PitStopSceneController>();
  co_await scene->NavigateToAutoExitScene();
  GetTouchArea().SetEnabled(!scene->IsLeaving());
}

}  // namespace Kestrow::PitStop

ENGINE_CLASS(Kestrow::PitStop::PitStopExitButton)
