#pragma once

#include "engine/drawing/MeshRenderer.h"
#include "engine/scene/Lookup.h"

namespace Quendle::Components {

// Cuts all meshes on its object and below to the shape of a stencil, so that a resident is seen only through
// its door. They keep their place in depth: whatever passes in front of the house covers them too.
class Maskable final : public Engine::Component {
 public:
  void SetToMasked(Engine::Renderer& stencil) { SetMask(&stencil); }
  void SetToNormal() { SetMask(nullptr); }

 private:
  void SetMask(Engine::Renderer* stencil);

  Engine::AllInChildren<Engine::MeshRenderer, Engine::WithInactive> m_MeshRenderers{this};
};

}  // namespace Quendle::Components
