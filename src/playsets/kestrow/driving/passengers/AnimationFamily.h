#pragma once

#include <string>
#include <string_view>

namespace Kestrow::Driving {

// The name of one of a family of animations: a base, "Reverse" for the one that goes left, and a phase, as in
// "VehicleFastReverseLoop". It points into the name that it was parsed from.
struct AnimationFamily {
  static AnimationFamily Parse(std::string_view name) {
    AnimationFamily family{name};
    for (std::string_view phase : {"In", "Loop", "Out"})
      if (name.ends_with(phase)) {
        family.Phase = phase;
        family.Base.remove_suffix(phase.size());
        family.IsReverse = family.Base.ends_with(Reverse);
        if (family.IsReverse) family.Base.remove_suffix(Reverse.size());
      }
    return family;
  }

  // That of another phase in the same direction.
  std::string GetName(std::string_view phase) const {
    return std::string(Base).append(IsReverse ? Reverse : "").append(phase);
  }

  static constexpr std::string_view Reverse = "Reverse";

  std::string_view Base;
  bool IsReverse = false;
  // "In", "Loop", "Out", or empty for an animation that stands alone.
  std::string_view Phase = {};
};

}  // namespace Kestrow::Driving
