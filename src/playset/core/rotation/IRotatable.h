#pragma once

#include "engine/core/As.h"
#include "playset/core/rotation/Rotatable.h"

namespace KippoPlayset::Core {

// Look-up interface of what has a Rotatable.
class IRotatable {
 public:
  virtual ~IRotatable() = default;
  virtual Rotatable* GetRotatable() const = 0;
};

// Null-safe look-ups; an item is given in any form (see engine/core/As.h).
namespace RotatableUtil {

Rotatable* GetRotatable(const auto& item) { return Engine::Ask<&IRotatable::GetRotatable>(item); }

}  // namespace RotatableUtil

}  // namespace KippoPlayset::Core
