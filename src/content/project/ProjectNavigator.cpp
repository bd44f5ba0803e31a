/*
 * Keeps one navigator component per world, made on the first request on an object that stays
 * across scene changes. Both Can methods answer false, so the Try methods return before they reach
 * the Navigate methods, which throw.
 */
#include "content/project/ProjectNavigator.h"

#include <stdexcept>

#include "engine/frame/World.h"
#include "navigation/SceneNavigator.h"

using namespace Engine;
using KippoNavigation::SceneNavigator;

namespace KippoApp::Project {

ProjectNavigator* ProjectNavigator::GetInstance() {
  // This comes before s_Instance is read, because that is held per world.
  if (!World::CurrentOrNull()) return nullptr;
  if (!*s_Instance) {
    SceneObject& object = SceneObject::Create("ProjectNavigator");
    object.KeepAcrossScenes();
    s_Instance = &object.AddComponent<ProjectNavigator>();
  }
  return s_Instance->Get();
}

// Asks the scene navigator and does not look at m_State. Without a scene navigator the answer is
// false.
bool ProjectNavigator::IsBusy() const {
  SceneNavigator* navigator = SceneNavigator::GetInstance();
  return navigator && navigator->IsBusy();
}

bool ProjectNavigator::CanNavigateToContent(const ContentInfo*, bool) const { return false; }
void ProjectNavigator::NavigateToContent(ContentInfo*, bool) {
  throw std::logic_error("Cannot navigate to content.");
}
// Asks first, so that a refusal comes back as false and not as an exception.
bool ProjectNavigator::TryNavigateToContent(ContentInfo* content, bool isNavigationFromContentAuthorized) {
  if (!CanNavigateToContent(content, isNavigationFromContentAuthorized)) return false;
  NavigateToContent(content, isNavigationFromContentAuthorized);
  return true;
}

bool ProjectNavigator::CanNavigateToProject() const { return false; }
void ProjectNavigator::NavigateToProject() { throw std::logic_error("Cannot navigate to project."); }
bool ProjectNavigator::TryNavigateToProject() {
  if (!CanNavigateToProject()) return false;
  NavigateToProject();
  return true;
}

}  // namespace KippoApp::Project

ENGINE_CLASS(KippoApp::Project::ProjectNavigator)
