/*
 * Copies its two declared fields to the mesh renderers it finds, once. Renderers added after the
 * start keep their own layer and order, and later changes of the fields have no effect.
 */
#include "playsets/kestrow/common/helpers/MeshLayerOrder.h"

#include "engine/core/Fields.h"
#include "engine/drawing/MeshRenderer.h"

namespace Kestrow {

void MeshLayerOrder::Declare(Engine::ClassBuilder& c) {
  c.Field("SortingLayerName", &MeshLayerOrder::m_SortingLayerName);
  c.Field("SortingOrder", &MeshLayerOrder::m_SortingOrder);
}

void MeshLayerOrder::OnStart() {
  for (auto* renderer : GetComponentsInChildren<Engine::MeshRenderer>()) {
    renderer->SetSortingLayer(m_SortingLayerName);
    renderer->SetSortingOrder(m_SortingOrder);
  }
}

}  // namespace Kestrow

ENGINE_CLASS(Kestrow::MeshLayerOrder)
