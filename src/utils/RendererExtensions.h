#pragma once

#include "engine/drawing/Renderer.h"
#include "engine/scene/Transform.h"

namespace KippoUtils {

class RendererExtensions {
 public:
  // The box around what is drawn. One that draws nothing counts as a point where its object is.
  static Engine::Bounds GetBounds(const Engine::Renderer& renderer) {
    Engine::Bounds bounds = renderer.GetBounds();
    if (bounds.Extents == Engine::Vector3()) bounds.Center = renderer.GetTransform().GetPosition();
    return bounds;
  }
};

}  // namespace KippoUtils
