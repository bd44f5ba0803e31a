/*
 * Asks the project navigator for the way home on a click; without a navigator, the click does
 * nothing.
 */
#include "playsets/vimmel/MainSceneController.h"

#include "project/ProjectNavigator.h"

using namespace Engine;

namespace Vimmel {

void MainSceneController::OnHomeButtonClick() {
  if (auto* navigator = KippoApp::Project::ProjectNavigator::GetInstance()) navigator->TryNavigateToProject();
}

}  // namespace Vimmel

ENGINE_CLASS(Vimmel::MainSceneController)
