#pragma once

#include "engine/core/As.h"
#include "playset/core/aligning/Alignable.h"
#include "playset/core/motion/IMoveable.h"

namespace KippoPlayset::Core {

// Look-up interface of what has an Alignable.
class IAlignable : public virtual IMoveable {
 public:
  virtual Alignable* GetAlignable() const = 0;
};

// Null-safe look-ups; an item is given in any form (see engine/core/As.h).
namespace AlignableUtil {

Alignable* GetAlignable(const auto& item) { return Engine::Ask<&IAlignable::GetAlignable>(item); }
AlignableAnchor* GetAnchor(const auto& item, const Engine::ClassInfo* kind) {
  const Alignable* alignable = GetAlignable(item);
  return alignable ? alignable->GetAnchor(kind) : nullptr;
}

}  // namespace AlignableUtil

}  // namespace KippoPlayset::Core
