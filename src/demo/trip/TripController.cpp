/*
 * Leads from one scene to the next. The scene binds a call to GoOn, which asks the navigator
 * whether it may go and then hands it two fades and, if wanted, a spinner.
 */
#include "demo/trip/TripController.h"

#include "engine/core/Log.h"
#include "navigation/FadeTransition.h"
#include "navigation/SceneNavigator.h"
#include "project/LoadingSpinner.h"

using namespace Engine;
using namespace KippoNavigation;
using KippoApp::LoadingSpinner;

namespace Demo {

void TripController::Declare(ClassBuilder& c) {
  c.Field("Next", &TripController::m_Next);
  c.Field("ShowsSpinner", &TripController::m_ShowsSpinner);
  c.Method("GoOn", &TripController::GoOn);
}

void TripController::GoOn() {
  SceneNavigator* navigator = SceneNavigator::GetInstance();
  // This comes before the spinner and the fades are made, so a refused call leaves none behind.
  if (!navigator || !navigator->CanNavigateToScene(m_Next)) return;
  LoadingSpinner* spinner = m_ShowsSpinner ? LoadingSpinner::Create() : nullptr;
  // Load progress runs in fractions and the display in whole percent: 0.5 becomes 50.
  if (spinner)
    spinner->UpdateProgressImpl = [spinner] { return static_cast<int>(spinner->GetLoadProgress() * 100); };
  navigator->NavigateToScene(m_Next, FadeTransition::Create(), FadeTransition::Create(), spinner, true, true);
}

void TripController::OnSceneDidTransitionIn(SceneController*, SceneTransition*) {
  Log::Message(this, "{0} is shown", GetName());
}

}  // namespace Demo

ENGINE_CLASS(Demo::TripController)
