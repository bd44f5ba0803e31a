#pragma once

#include <array>
#include <cstdint>

#include "engine/core/Fields.h"

namespace Engine {

// The collision matrix: which of the 32 object layers collide with each other, and with themselves. In files
// it is "All", or a list of the pairs that do. Either side of a pair is a layer mask:
//
//   [[Road, Wheel], [Prop, [Road, Prop]], [Default, All]]
class LayerCollisions {
 public:
  static LayerCollisions None() { return {}; }
  static LayerCollisions All();

  // Both throw for a layer that is not from 0 to 31.
  bool Contains(int a, int b) const;
  void Set(int a, int b, bool doCollide);
  bool operator==(const LayerCollisions&) const = default;

 private:
  std::array<uint32_t, 32> m_Rows{};
};

template <>
struct FieldKind<LayerCollisions> : PlainFieldKind<LayerCollisions> {
  static void Read(const Json& json, LayerCollisions& value, FieldReader& reader);
};

}  // namespace Engine
