#pragma once

#include "engine/core/As.h"
#include "playset/core/motion/Moveable.h"

namespace KippoPlayset::Core {

// Look-up interface of what has a Moveable.
class IMoveable {
 public:
  virtual ~IMoveable() = default;
  virtual Moveable* GetMoveable() const = 0;
};

// Null-safe look-ups; an item is given in any form (see engine/core/As.h).
namespace MoveableUtil {

Moveable* GetMoveable(const auto& item) { return Engine::Ask<&IMoveable::GetMoveable>(item); }
Engine::Transform* GetTransform(const auto& item) {
  return Engine::Ask<&Moveable::GetTransform>(GetMoveable(item));
}

}  // namespace MoveableUtil

}  // namespace KippoPlayset::Core
