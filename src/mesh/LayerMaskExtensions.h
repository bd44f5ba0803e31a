#pragma once

#include "engine/core/Math.h"
#include "engine/scene/Component.h"

// Which things are in a set of object layers.
namespace KippoMesh::Internal::LayerMaskExtensions {

inline bool Contains(Engine::LayerMask mask, int layer) { return mask.Has(layer); }
// Null is in none.
inline bool Contains(Engine::LayerMask mask, const Engine::SceneObject* object) {
  return object && mask.Has(object->GetLayer());
}
inline bool Contains(Engine::LayerMask mask, const Engine::Component* component) {
  return component && mask.Has(component->GetSceneObject().GetLayer());
}

}  // namespace KippoMesh::Internal::LayerMaskExtensions
