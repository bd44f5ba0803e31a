/*
 * Measures what is drawn, with a renderer of no size moved to its object, so that it cannot
 * stretch a box around several towards another place.
 */
#include "utils/components/RendererExtensions.h"

using namespace Engine;

namespace KippoUtils {

Bounds RendererExtensions::GetBounds(const Renderer& renderer) {
  Bounds bounds = renderer.GetBounds();
  if (bounds.Extents == Vector3()) bounds.Center = renderer.GetTransform().GetPosition();
  return bounds;
}

Bounds RendererExtensions::GetFlatBounds(const SceneObject& object) {
  Bounds all = GetBounds(object);
  return {{all.Center.XY(), object.GetTransform().GetPosition().Z}, all.Extents.XY()};
}

}  // namespace KippoUtils
