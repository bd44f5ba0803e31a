#pragma once

#include "playset/core/aligning/IAlignable.h"
#include "playset/core/flooring/FloorSegment.h"
#include "playset/core/flooring/Floorable.h"

namespace KippoPlayset::Flooring {

// Look-up interface of what has a Floorable.
class IFloorable : public virtual Core::IAlignable {
 public:
  virtual Floorable* GetFloorable() const = 0;
};

// Null-safe look-ups; an item is given in any form (see engine/core/As.h).
namespace FloorableUtil {

Floorable* GetFloorable(const auto& item) { return Engine::Ask<&IFloorable::GetFloorable>(item); }
IFloor* GetCurrentFloor(const auto& item) {
  return Engine::Ask<&Floorable::GetCurrentFloor>(GetFloorable(item));
}
FloorSegment* GetFloorSegment(const auto& item) { return Engine::As<FloorSegment>(GetCurrentFloor(item)); }
bool IsFloored(const auto& item) { return GetCurrentFloor(item) != nullptr; }

}  // namespace FloorableUtil

}  // namespace KippoPlayset::Flooring
