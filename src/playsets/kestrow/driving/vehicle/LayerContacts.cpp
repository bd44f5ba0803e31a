/*
 * Keeps the list of touched colliders free of other layers, and finds the layer's mask on first
 * use.
 */
#include "playsets/kestrow/driving/vehicle/LayerContacts.h"

#include "playsets/kestrow/LayerMask.h"

namespace Kestrow::Driving {

bool LayerContacts::Add(Engine::Collider& collider) {
  if (!GetMask().Has(collider.GetSceneObject().GetLayer())) return false;
  // Drops destroyed entries and an earlier one of this collider, so it is listed once.
  std::erase_if(m_Colliders, [&](const auto& known) { return !known || known == &collider; });
  m_Colliders.push_back(&collider);
  return true;
}

Engine::LayerMask LayerContacts::GetMask() const {
  if (!m_Mask) m_Mask = Engine::LayerMask::Of(Kestrow::LayerMask::NameToLayer(m_LayerName));
  return *m_Mask;
}

}  // namespace Kestrow::Driving
