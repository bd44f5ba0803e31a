#pragma once

#include "engine/scene/Component.h"
#include "utils/components/RendererExtensions.h"

namespace KippoPlayset::Utils::Renderer {

// Measures its object: the flat box around all renderers on it and on its active descendants.
class RendererBoundsConsole final : public Engine::Component {
 public:
  Engine::Bounds CalculateBounds() const {
    return KippoUtils::RendererExtensions::GetFlatBounds(GetSceneObject());
  }
};

}  // namespace KippoPlayset::Utils::Renderer
