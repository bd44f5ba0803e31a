#include "app/buttons/BackButtonController.h"

#include <algorithm>

#include "biz/Controller.h"
#include "engine/frame/World.h"
#include "engine/input/Input.h"
#include "navigation/SceneNavigator.h"
#include "project/NavigateToErrorSceneController.h"
#include "project/ProjectNavigator.h"

using namespace Engine;

namespace KippoApp {
namespace {

bool IsInBuiltInScene() {
  const auto* navigator = KippoNavigation::SceneNavigator::GetInstance();
  if (!navigator) return false;
  const std::string path = navigator->GetCurrentScene().GetAssetPath();
  return std::ranges::any_of(Scenes::All(), [&](const auto& scene) {
    return scene->GetPath() == path && scene->GetBuildIndex() != -1;
  });
}

}  // namespace

void BackButtonController::OnFrame() {
  if (!m_ShouldEnable || !Input::IsBackPressed()) return;
  // The key closes the page instead.
  if (KippoBiz::Controller::IsWebViewLoading()) return;
  // The scene that says what went wrong is built in too. It counts until it has gone: an impatient finger
  // presses more than once.
  const bool hasFailed = FindComponent<Project::NavigateToErrorSceneController>();
  if (IsInBuiltInScene() && !hasFailed)
    World::Current().RequestQuit();
  else if (auto* navigator = Project::ProjectNavigator::GetInstance())
    navigator->TryNavigateToProject();
}

}  // namespace KippoApp

ENGINE_CLASS(KippoApp::BackButtonController)
