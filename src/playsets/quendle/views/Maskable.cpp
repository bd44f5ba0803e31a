/*
 * Hands one stencil, or null for none, to the mesh renderers, inactive ones included.
 */
#include "playsets/quendle/views/Maskable.h"

using namespace Engine;

namespace Quendle::Components {

void Maskable::SetMask(Renderer* stencil) {
  for (MeshRenderer& renderer : m_MeshRenderers) renderer.SetMask(stencil);
}

}  // namespace Quendle::Components

ENGINE_CLASS(Quendle::Components::Maskable)
