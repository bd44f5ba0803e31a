#pragma once

#include "engine/core/As.h"
#include "playset/core/scaling/Stretchable.h"

namespace KippoPlayset::Core {

// Look-up interface of what has a Stretchable.
class IStretchable {
 public:
  virtual ~IStretchable() = default;
  virtual Stretchable* GetStretchable() const = 0;
};

// Null-safe look-ups; an item is given in any form (see engine/core/As.h).
namespace StretchableUtil {

Stretchable* GetStretchable(const auto& item) { return Engine::Ask<&IStretchable::GetStretchable>(item); }

}  // namespace StretchableUtil

}  // namespace KippoPlayset::Core
