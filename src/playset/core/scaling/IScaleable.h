#pragma once

#include "engine/core/As.h"
#include "playset/core/scaling/Scaleable.h"

namespace KippoPlayset::Core {

// Look-up interface of what has a Scaleable.
class IScaleable {
 public:
  virtual ~IScaleable() = default;
  virtual Scaleable* GetScaleable() const = 0;
};

// Null-safe look-ups; an item is given in any form (see engine/core/As.h).
namespace ScaleableUtil {

Scaleable* GetScaleable(const auto& item) { return Engine::Ask<&IScaleable::GetScaleable>(item); }

}  // namespace ScaleableUtil

}  // namespace KippoPlayset::Core
