#include "app/AppExitObserver.h"

#include <filesystem>

#include "navigation/SceneNavigator.h"
#include "project/ProjectInfo.h"

using namespace Engine;

namespace KippoApp::Analytics {

void AppExitObserver::Declare(ClassBuilder& c) { c.Field("Priority", &AppExitObserver::m_Priority); }

void AppExitObserver::OnTrackEvent(std::string_view eventName, Json& eventInfo) {
  if (eventName != "App Exit") return;
  const auto* navigator = KippoNavigation::SceneNavigator::GetInstance();
  if (!navigator) return;
  std::filesystem::path scene = navigator->GetCurrentScene().GetAssetPath();
  const auto* project = Project::ProjectInfo::GetInstance();
  eventInfo.Set(GetKey(), (!project || project->IsStandaloneProject() ? scene.stem() : scene).string());
}

}  // namespace KippoApp::Analytics

ENGINE_CLASS(KippoApp::Analytics::AppExitObserver)
