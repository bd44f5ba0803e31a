#pragma once

#include <optional>

#include "engine/drawing/Renderer.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Transform.h"

namespace KippoUtils {

class RendererExtensions {
 public:
  // The box around what is drawn. One that draws nothing counts as a point where its object is.
  static Engine::Bounds GetBounds(const Engine::Renderer& renderer);
  // The box around all of that kind on the object and on the active ones below. Without any, it is the point
  // where the object is.
  template <class T = Engine::Renderer>
  static Engine::Bounds GetBounds(const Engine::SceneObject& object) {
    std::optional<Engine::Bounds> all;
    object.VisitComponentsInChildren<T>(false, [&](const T& renderer) {
      Engine::Bounds bounds = GetBounds(renderer);
      if (!all) all = bounds;
      all->Encapsulate(bounds);
      return false;
    });
    return all.value_or(Engine::Bounds{object.GetTransform().GetPosition(), {}});
  }
  // The rectangle around the renderers of the object and of the active ones below, flat at the object's
  // depth.
  static Engine::Bounds GetFlatBounds(const Engine::SceneObject& object);
};

}  // namespace KippoUtils
