/*
 * Decides by the nearest canvas alone whether presses reach an object: an outermost canvas or none
 * lets them in, a nested one needs an enabled raycaster on its own object.
 */
#include "engine/ui/GraphicRaycaster.h"

#include "engine/ui/Canvas.h"

namespace Engine {

bool GraphicRaycaster::Reaches(const SceneObject& object) {
  const Canvas* canvas = object.GetComponentInParents<Canvas>();
  if (!canvas || canvas->IsRoot()) return true;
  const auto* raycaster = canvas->GetComponent<GraphicRaycaster>();
  return raycaster && raycaster->IsEnabled();
}

}  // namespace Engine

ENGINE_CLASS(Engine::GraphicRaycaster)
