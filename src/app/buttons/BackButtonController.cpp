#include "app/buttons/BackButtonController.h"

#include <algorithm>

#include "biz/Controller.h"
#include "engine/frame/World.h"
#include "engine/input/Input.h"
#include "navigation/SceneNavigator.h"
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
  // Between the hub and a playset, and where one did not open, built-in scenes are shown too. An impatient
  // finger presses more than once there.
  auto* navigator = Project::ProjectNavigator::GetInstance();
  const bool isAtHome = !navigator || navigator->GetState() == Project::ProjectNavigatorState::Project;
  if (IsInBuiltInScene() && isAtHome)
    World::Current().RequestQuit();
  else if (navigator)
    navigator->TryNavigateToProject();
}

}  // namespace KippoApp

ENGINE_CLASS(KippoApp::BackButtonController)
