/*
 * Ties the load of the exit scene to the life of the stop: it starts once a transition in has
 * ended, NavigateToAutoExitScene waits for it, and OnDestroy cancels it. A change of the story's
 * vehicle is passed on to the multiplexer.
 */
#include "playsets/kestrow/pitstop/scene/PitStopSceneController.h"

#include "engine/core/Fields.h"
#include "navigation/SceneNavigator.h"

using namespace Engine;
using KippoNavigation::SceneNavigator;

namespace Kestrow::PitStop {

void PitStopSceneController::Declare(ClassBuilder& c) {
  PreloadingSceneController::Declare(c);
  c.Field("AutoExitTime", &PitStopSceneController::m_AutoExitTime);
  c.Field("AutoExitScene", &PitStopSceneController::m_AutoExitScene);
}

void PitStopSceneController::OnVehicleDidChange(Core::IStory& story) {
  m_VehicleMultiplexer->Activate(story.GetVehicle());
}

void PitStopSceneController::OnSceneDidTransitionIn(AnySceneController* controller,
                                                    SceneTransition* transition) {
  Core::SceneController::OnSceneDidTransitionIn(controller, transition);
  Preload(m_AutoExitScene);
}

void PitStopSceneController::OnDestroy() {
  // After the home button the road must not load any more: nobody would ever end it.
  if (auto* navigator = SceneNavigator::GetInstance()) navigator->CancelSceneLoad(m_AutoExitScene);
  Core::SceneController::OnDestroy();
}

// Preload, cancel and exit all take the same reference: a stop that leads elsewhere must change it
// for all three.
TaskHandle PitStopSceneController::NavigateToAutoExitScene() { return NavigateWhenLoaded(m_AutoExitScene); }

}  // namespace Kestrow::PitStop

ENGINE_CLASS(Kestrow::PitStop::PitStopSceneController)
