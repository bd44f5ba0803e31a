#pragma once

#include "engine/drawing/Renderer.h"
#include "engine/scene/Lookup.h"

namespace Quendle {

// Marks the mesh on its object as the opening of a door; see Maskable.
class StencilController final : public Engine::Component {
 public:
  Engine::Renderer& GetRenderer() const { return *m_Renderer; }

 private:
  Engine::OnSelf<Engine::Renderer> m_Renderer{this};
};

}  // namespace Quendle
