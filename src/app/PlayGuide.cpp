#include "app/PlayGuide.h"

#include <algorithm>
#include <climits>

#include "app/scenes/BootstrapSceneController.h"
#include "content/Paths.h"
#include "content/scenes/SceneMap.h"
#include "engine/drawing/Camera.h"
#include "project/ProjectInfo.h"
#include "project/ProjectNavigator.h"
#include "touch/TouchArea.h"
#include "touch/TouchDispatcher.h"

using namespace Engine;
using KippoTouch::TouchArea;

namespace KippoApp {

bool PlayGuide::OpenLater(std::string_view name) {
  const std::string path = "content/" + std::string(name) + ".yaml";
  const KippoCore::Scenes::SceneReference scene = KippoCore::Scenes::SceneMap::GetSceneReference(path);
  const Project::ProjectInfo* project = Project::ProjectInfo::GetInstance();
  if (!project || scene == KippoCore::Scenes::SceneReference()) return false;
  for (const auto& content : project->GetContentInfo()) {
    if (!KippoCore::IsInFolder(path, content->GetSubmodulePath())) continue;
    BootstrapSceneController::SetShortcut({content, scene});
    return true;
  }
  return false;
}

bool PlayGuide::IsReady() {
  const auto* navigator = Project::ProjectNavigator::GetInstance();
  const auto* dispatcher = KippoTouch::TouchDispatcher::GetInstance();
  return navigator && navigator->IsReady() && dispatcher && dispatcher->IsEnabled() &&
         !BootstrapSceneController::HasShortcut();
}

std::vector<IPlayGuide::Target> PlayGuide::GetTargets() {
  std::vector<Target> targets;
  for (const TouchArea* area : FindComponents<TouchArea>()) {
    const Camera* camera = area->GetCamera();
    if (area->GetTouchAnywhere()) continue;
    Rect rect;
    if (camera) {
      const Bounds bounds = area->GetBounds();
      const Vector2 min = camera->SceneToScreen(bounds.Min()).XY(),
                    max = camera->SceneToScreen(bounds.Max()).XY();
      rect = {min.X, min.Y, max.X - min.X, max.Y - min.Y};
    }
    targets.push_back({&area->GetSceneObject(), rect, camera && area->IsEnabled()});
  }
  return targets;
}

std::vector<SceneObject*> PlayGuide::FindTouched(Vector2 point) {
  std::vector<TouchArea*> areas = FindComponents<TouchArea>();
  std::erase_if(areas,
                [&](TouchArea* area) { return area->GetTouchAnywhere() || !area->HitTest(Vector3(point)); });
  int swallowedBelow = INT_MIN;
  for (const TouchArea* area : areas)
    if (!area->GetPassTouchesThrough()) swallowedBelow = std::max(swallowedBelow, area->GetPriority());
  std::vector<SceneObject*> touched;
  for (const TouchArea* area : areas)
    if (area->GetPriority() >= swallowedBelow) touched.push_back(&area->GetSceneObject());
  return touched;
}

std::vector<SceneObject*> PlayGuide::GetDestinations() {
  std::vector<SceneObject*> sockets;
  // By name, since the playsets' modules come after this one.
  const ClassInfo* socket = ClassInfo::Find("KippoPlayset.Sockets.Socket");
  if (!socket) return sockets;
  for (Component* component : FindComponents<Component>())
    if (socket->IsInstance(component)) sockets.push_back(&component->GetSceneObject());
  return sockets;
}

}  // namespace KippoApp
