#pragma once

#include "engine/drawing/Renderer.h"
#include "engine/scene/Transform.h"

namespace KippoUtils {

class RendererExtensions {
 public:
  // The box around what is drawn. One that draws nothing counts as a point where its object is.
  static Engine::Bounds GetBounds(const Engine::Renderer& renderer);
  // The rectangle around the renderers of the object and of the active ones below, flat at the object's
  // depth. Without any, it is the point where the object is.
  static Engine::Bounds GetFlatBounds(const Engine::SceneObject& object);
};

}  // namespace KippoUtils
