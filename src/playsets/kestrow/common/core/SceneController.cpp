/*
 * Gives a scene its frame timing, its link to the story and its ways out. On enabling, it
 * subscribes to the story and then sends the current choices through the same callbacks that later
 * changes use. Both ways of navigating share one helper, which asks the navigator first. The
 * transition hooks switch touch around the way out and pass each stage on as an event.
 */
#include "playsets/kestrow/common/core/SceneController.h"

#include "app/buttons/HomeButton.h"
#include "engine/frame/Clock.h"
#include "navigation/FadeTransition.h"
#include "navigation/SceneNavigator.h"
#include "playsets/kestrow/common/audio/SceneAudio.h"
#include "playsets/kestrow/common/core/StoryManager.h"
#include "playsets/kestrow/common/developer/FramesPerSecond.h"
#include "playsets/kestrow/common/helpers/DeviceUtil.h"
#include "project/LoadingSpinner.h"
#include "touch/TouchDispatcher.h"

using namespace Engine;
using KippoNavigation::FadeTransition;
using KippoNavigation::LoadingIndicator;
using KippoNavigation::SceneNavigator;

namespace Kestrow::Core {

namespace {

// As in scenes/kestrow/map.yaml.
constexpr char MapIdentifier[] = "c0abe5ee54ef49c2b090d2e86c127e7a";

// Starts the fade and tells whether it did. The indicator comes from a callable, so that none is
// created when the navigator refuses.
bool FadeToScene(const SceneController::SceneReference& scene, const auto& makeIndicator) {
  SceneNavigator* navigator = SceneNavigator::GetInstance();
  if (!navigator || !navigator->CanNavigateToScene(scene)) return false;
  navigator->NavigateToScene(scene, FadeTransition::Create(), FadeTransition::Create(), makeIndicator(), true,
                             true);
  return true;
}

}  // namespace

KippoApp::HomeButton* SceneController::GetHomeButton() { return m_HomeButton.Get(); }

int SceneController::GetTargetFrameRate() const { return DeviceUtil::IsSlowDevice() ? 30 : 60; }

void SceneController::OnEnable() {
  StoryManager* story = StoryManager::GetInstance();
  if (!story) return;
  Subscribe<&StoryManager::OnCharacterDidChange, &SceneController::OnCharacterDidChange>(story);
  Subscribe<&StoryManager::OnLocationDidChange, &SceneController::OnLocationDidChange>(story);
  Subscribe<&StoryManager::OnVehicleDidChange, &SceneController::OnVehicleDidChange>(story);
  // The choices may date from an earlier scene, in which case no event would tell this one of
  // them.
  OnCharacterDidChange(*story);
  OnLocationDidChange(*story);
  OnVehicleDidChange(*story);
}

void SceneController::OnStart() {
  // A counter that the object already has is kept.
  GetSceneObject().GetOrAddComponent<FramesPerSecond>();
  Time::SetTargetFrameRate(GetTargetFrameRate());
  // Both values come from virtual methods, so a subclass can set its own. The default of 0.02
  // seconds makes 50 physics steps per second, whatever the frame rate.
  Time::SetFixedStep(GetFixedDeltaTime());
}

void SceneController::StopSceneAudio() {
  // Each audio sits out its own delay and fade, so sound can go on after this returns.
  for (auto* audio : GetComponentsInChildren<Audio::SceneAudio>()) audio->StopPlayback();
}

bool SceneController::NavigateToScene(const SceneReference& scene, const LoadingIndicator* loadingIndicator) {
  // Without a template the fade goes ahead with no indicator.
  return FadeToScene(scene, [&] { return loadingIndicator ? &Clone(*loadingIndicator) : nullptr; });
}

bool SceneController::NavigateToMap() {
  return FadeToScene(SceneReference(MapIdentifier), &KippoApp::LoadingSpinner::Create);
}

void SceneController::SetTouchEnabled(bool isEnabled) {
  // Without a dispatcher this does nothing.
  if (auto* dispatcher = KippoTouch::TouchDispatcher::GetInstance()) dispatcher->SetEnabled(isEnabled);
}

void SceneController::OnSceneWillTransitionOut(AnySceneController* controller, SceneTransition* transition) {
  // Touch goes off before the event is raised, so listeners already find the running touches
  // cancelled.
  SetTouchEnabled(false);
  SceneWillTransitionOut.Raise(controller, transition);
}

void SceneController::OnSceneDidTransitionOut(AnySceneController* controller, SceneTransition* transition) {
  // Undoes the switch in OnSceneWillTransitionOut. As the setting holds for the whole app, the
  // next scene would otherwise start without touch.
  SetTouchEnabled(true);
  SceneDidTransitionOut.Raise(controller, transition);
}

void SceneController::OnSceneWillTransitionIn(AnySceneController* controller, SceneTransition* transition) {
  // Touch is left alone on the way in.
  SceneWillTransitionIn.Raise(controller, transition);
}

void SceneController::OnSceneDidTransitionIn(AnySceneController* controller, SceneTransition* transition) {
  SceneDidTransitionIn.Raise(controller, transition);
}

}  // namespace Kestrow::Core

ENGINE_CLASS(Kestrow::Core::SceneController)
