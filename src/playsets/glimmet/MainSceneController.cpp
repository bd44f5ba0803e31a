#include "playsets/glimmet/MainSceneController.h"

#include "app/buttons/HomeButton.h"
#include "project/ProjectNavigator.h"

using namespace Engine;
using KippoApp::Project::ProjectNavigator;

namespace Glimmet {

void MainSceneController::OnSceneDidTransitionIn(SceneController*, KippoNavigation::SceneTransition*) {
  if (auto* button = GetComponentInChildren<KippoApp::HomeButton>())
    button->SetAction(Event<>::Listener::Method<&MainSceneController::OnHomeButtonClick>(*this));
}

void MainSceneController::OnHomeButtonClick() {
  if (ProjectNavigator* navigator = ProjectNavigator::GetInstance()) navigator->NavigateToProject();
}

}  // namespace Glimmet

ENGINE_CLASS(Glimmet::MainSceneController)
