#pragma once

#include "engine/drawing/Renderer.h"
#include "engine/scene/SceneObject.h"

namespace Kestrow::Utility {

// Whether a camera saw anything on the object or its active descendants in the last frame.
inline bool IsVisible(const Engine::SceneObject& object) {
  return object.VisitComponentsInChildren<Engine::Renderer>(
      false, [](Engine::Renderer& renderer) { return renderer.IsVisible(); });
}

}  // namespace Kestrow::Utility
