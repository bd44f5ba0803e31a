#pragma once

#include <cmath>

namespace KippoPlayset::Core {

// Of a spring that is stretched so far while its end moves at that speed. The moving mass counts as 1.
inline float GetSpringEnergy(float displacement, float velocity, float stiffness) {
  return (stiffness * displacement * displacement + velocity * velocity) / 2;
}

// What a spring's velocity is multiplied by after a push, so that it has about as much energy as the limit. 1
// when it has less, and for a limit of 0.
inline float GetEnergyLimitFactor(float energy, float limit) {
  return limit > 0 && energy > limit ? std::sqrt(limit / energy) : 1;
}

}  // namespace KippoPlayset::Core
