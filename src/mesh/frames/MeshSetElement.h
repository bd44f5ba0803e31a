/*
 * Ties an animator to its key and to the renderer by which it is shown or hidden.
 */
#pragma once

#include <string>

#include "mesh/frames/MeshAnimator.h"

namespace KippoEngine {

// One animator of a MeshSet.
struct MeshSetElement {
  MeshSetElement(std::string key, MeshAnimator* animator)
      : Animator(animator),
        Key(std::move(key)),
        Renderer(animator ? &animator->GetMeshRenderer() : nullptr) {}

  // Const, since it changes the renderer and not the element.
  void Toggle(bool visible) const {
    if (Renderer) Renderer->SetEnabled(visible);
  }

  Engine::Ref<MeshAnimator> Animator;
  std::string Key;
  Engine::Ref<Engine::MeshRenderer> Renderer;
};

}  // namespace KippoEngine
