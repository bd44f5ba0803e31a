#pragma once

#include <algorithm>
#include <string_view>
#include <vector>

#include "engine/physics/Collider.h"

namespace Kestrow::Driving {

// The colliders of one object layer that a body touches. Those that are destroyed do not count.
class LayerContacts {
 public:
  // A name in the playset's layer table.
  explicit LayerContacts(std::string_view layer) : m_LayerName(layer) {}

  // False for a collider of another layer, and for one that it did not have.
  bool Add(Engine::Collider& collider);
  bool Remove(const Engine::Collider& collider) { return std::erase(m_Colliders, &collider) > 0; }
  void Clear() { m_Colliders.clear(); }
  bool IsEmpty() const {
    return std::ranges::none_of(m_Colliders, [](const auto& collider) { return collider.Get(); });
  }
  // For rays against the same layer.
  Engine::LayerMask GetMask() const;

 private:
  std::string_view m_LayerName;
  // Looked up lazily.
  mutable std::optional<Engine::LayerMask> m_Mask;
  std::vector<Engine::Ref<Engine::Collider>> m_Colliders;
};

}  // namespace Kestrow::Driving
