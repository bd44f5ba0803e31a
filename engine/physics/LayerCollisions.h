#pragma once

#include <array>
#include <cstdint>

#include "engine/core/Fields.h"

namespace Engine {

// Which of the 32 object layers collide with each other, and with themselves. In files it is a list of 32
// numbers, one for each layer: bit b of number a stands for the layers a and b, with a the lower one. So 32
// times -1 lets all of them collide.
class LayerCollisions {
 public:
  static LayerCollisions None() { return {}; }
  static LayerCollisions All();

  // Both throw for a layer that is not from 0 to 31.
  bool Contains(int a, int b) const;
  void Set(int a, int b, bool doCollide);
  bool operator==(const LayerCollisions&) const = default;

 private:
  friend struct FieldKind<LayerCollisions>;
  std::array<uint32_t, 32> m_Rows{};
};

template <>
struct FieldKind<LayerCollisions> : PlainFieldKind<LayerCollisions> {
  static void Read(const Json& json, LayerCollisions& value, FieldReader& reader);
};

}  // namespace Engine
