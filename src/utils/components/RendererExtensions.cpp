#include "utils/components/RendererExtensions.h"

#include <optional>

using namespace Engine;

namespace KippoUtils {

Bounds RendererExtensions::GetBounds(const Renderer& renderer) {
  Bounds bounds = renderer.GetBounds();
  if (bounds.Extents == Vector3()) bounds.Center = renderer.GetTransform().GetPosition();
  return bounds;
}

Bounds RendererExtensions::GetFlatBounds(const SceneObject& object) {
  std::optional<Bounds> all;
  object.VisitComponentsInChildren<Renderer>(false, [&](const Renderer& renderer) {
    if (all)
      all->Encapsulate(GetBounds(renderer));
    else
      all = GetBounds(renderer);
    return false;
  });
  Vector3 position = object.GetTransform().GetPosition();
  if (!all) return {position, {}};
  return {{all->Center.XY(), position.Z}, all->Extents.XY()};
}

}  // namespace KippoUtils
