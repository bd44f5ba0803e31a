#pragma once

#include "engine/core/As.h"
#include "playset/core/grabbing/Grabbable.h"

namespace KippoPlayset::Core {

// Look-up interface of what has a Grabbable.
class IGrabbable {
 public:
  virtual ~IGrabbable() = default;
  virtual Grabbable* GetGrabbable() const = 0;
};

// Null-safe look-ups; an item is given in any form (see engine/core/As.h). To hear of an item's grabs:
//
//   Subscribe<&Grabbable::OnGrab, &Seat::OnGrab>(GrabbableUtil::GetGrabbable(piece));
namespace GrabbableUtil {

Grabbable* GetGrabbable(const auto& item) { return Engine::Ask<&IGrabbable::GetGrabbable>(item); }
bool IsGrabbed(const auto& item) { return Engine::Ask<&Grabbable::IsGrabbed>(GetGrabbable(item)); }
// Where the finger is that just lets it go; none for what no finger lets go.
std::optional<Engine::Vector2> GetReleasePoint(const auto& item) {
  return Engine::Ask<&Grabbable::GetReleasePoint>(GetGrabbable(item));
}

}  // namespace GrabbableUtil

}  // namespace KippoPlayset::Core
