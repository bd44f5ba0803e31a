#include "playsets/kestrow/pitstop/scene/PitStopSceneController.h"

#include "content/resources/ResourceReferenceLoader.h"
#include "engine/core/Fields.h"
#include "navigation/SceneNavigator.h"

using namespace Engine;
using KippoNavigation::SceneNavigator;

namespace Kestrow::PitStop {

void PitStopSceneController::Declare(ClassBuilder& c) {
  c.Field("AutoExitTime", &PitStopSceneController::m_AutoExitTime);
  c.Field("AutoExitScene", &PitStopSceneController::m_AutoExitScene);
  c.Field("HackPreloadResources", &PitStopSceneController::m_HackPreloadResources);
}

void PitStopSceneController::OnVehicleDidChange(Core::IStory& story) {
  m_VehicleMultiplexer->Activate(story.GetVehicle());
}

void PitStopSceneController::OnSceneDidTransitionIn(AnySceneController* controller,
                                                    SceneTransition* transition) {
  Core::SceneController::OnSceneDidTransitionIn(controller, transition);
  if (!m_PreloadTask.IsRunning()) m_PreloadTask = StartTask(PreloadHackAsync(false));
}

void PitStopSceneController::OnDestroy() {
  // After the home button the road must not load any more: nobody would ever end it.
  if (auto* navigator = SceneNavigator::GetInstance()) navigator->CancelSceneLoad(m_AutoExitScene);
  Core::SceneController::OnDestroy();
}

TaskHandle PitStopSceneController::NavigateToAutoExitScene() {
  StopTask(m_PreloadTask);
  return m_PreloadTask = StartTask(PreloadHackAsync(true));
}

FrameTask PitStopSceneController::PreloadHackAsync(bool navigate) {
  for (const auto& reference : m_HackPreloadResources) {
    auto request = KippoCore::Resources::ResourceReferenceLoader::LoadAsync<Asset>(reference.Get());
    co_await Until(*request);
  }
  if (navigate)
    m_IsLeaving |= NavigateToScene(m_AutoExitScene);
  else if (auto* navigator = SceneNavigator::GetInstance())
    navigator->LoadScene(m_AutoExitScene);
}

}  // namespace Kestrow::PitStop

ENGINE_CLASS(Kestrow::PitStop::PitStopSceneController)
