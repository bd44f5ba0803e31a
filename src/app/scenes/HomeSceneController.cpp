/*
 * Once the scene has transitioned in, makes its home button lead back through the
 * ProjectNavigator.
 */
#include "app/scenes/HomeSceneController.h"

#include "app/buttons/HomeButton.h"
#include "project/ProjectNavigator.h"

using namespace Engine;
using KippoApp::Project::ProjectNavigator;

namespace KippoApp {

void HomeSceneController::OnSceneDidTransitionIn(SceneController*, KippoNavigation::SceneTransition*) {
  // SetAction replaces what was there, so a repeated transition does not add a second listener.
  if (auto* button = GetComponentInChildren<HomeButton>())
    button->SetAction(Event<>::Listener::Method<&HomeSceneController::OnHomeButtonClick>(*this));
}

void HomeSceneController::OnHomeButtonClick() {
  if (ProjectNavigator* navigator = ProjectNavigator::GetInstance()) navigator->NavigateToProject();
}

}  // namespace KippoApp
