/*
 * Turns the screen upright for a playset and later restores the orientation and the four rotation
 * permissions from before. SetScreenOrientation puts the permissions into a queue, and
 * UndoScreenOrientation takes them out in the same order, so the calls belong in pairs on the same
 * helper. Both end by fitting the loading spinner's layout to the screen.
 */
#include "project/settings/PortraitAppHelper.h"

#include <stdexcept>

#include "layout/LayoutComponent.h"
#include "project/LoadingSpinner.h"
#include "project/ProjectInfo.h"

using namespace Engine;
using KippoApp::Project::ProjectInfo;

namespace KippoApp::Content {
namespace {

// Without a ProjectInfo the app counts as standalone, and then neither transition does anything.
bool IsStandaloneProject() {
  const ProjectInfo* project = ProjectInfo::GetInstance();
  return !project || project->IsStandaloneProject();
}

// Saving and restoring both walk this list, so its order ties each queued value to its permission.
constexpr bool AllowedRotations::* Rotations[] = {
    &AllowedRotations::Portrait, &AllowedRotations::PortraitUpsideDown, &AllowedRotations::LandscapeLeft,
    &AllowedRotations::LandscapeRight};

}  // namespace

void PortraitAppHelper::TransitionIntoPortraitApp() {
  if (!IsStandaloneProject()) SetScreenOrientation();
}

void PortraitAppHelper::TransitionOutOfPortraitApp() {
  if (!IsStandaloneProject()) UndoScreenOrientation();
}

void PortraitAppHelper::SetScreenOrientation() {
  m_ScreenOrientation = Screen::GetOrientation();
  AllowedRotations allowed = Screen::GetAllowedRotations();
  // The old value is queued before false replaces it. With only LandscapeLeft allowed, the queue
  // receives false, false, true, false.
  for (bool AllowedRotations::* rotation : Rotations)
    allowed.*rotation = SaveRotationSetting(allowed.*rotation, false);
  Screen::SetAllowedRotations(allowed);
  Screen::SetOrientation(ScreenOrientation::Portrait);
  ApplyAllLayout();
}

void PortraitAppHelper::UndoScreenOrientation() {
  // An empty queue means that nothing was saved; going on would make RestoreRotationSetting throw.
  if (m_RotationSettings.empty()) return;
  AllowedRotations allowed;
  for (bool AllowedRotations::* rotation : Rotations) allowed.*rotation = RestoreRotationSetting();
  Screen::SetAllowedRotations(allowed);
  Screen::SetOrientation(m_ScreenOrientation);
  ApplyAllLayout();
}

bool PortraitAppHelper::SaveRotationSetting(bool current, bool result) {
  m_RotationSettings.push_back(current);
  return result;
}

bool PortraitAppHelper::RestoreRotationSetting() {
  if (m_RotationSettings.empty()) throw std::logic_error("There is no rotation setting to restore.");
  bool setting = m_RotationSettings.front();
  m_RotationSettings.pop_front();
  return setting;
}

void PortraitAppHelper::ApplyAllLayout() {
  const LoadingSpinner* spinner = FindComponent<LoadingSpinner>();
  if (!spinner) return;
  for (KippoLayout::LayoutComponent* component :
       spinner->GetComponentsInChildren<KippoLayout::LayoutComponent>())
    component->Apply();
}

}  // namespace KippoApp::Content
