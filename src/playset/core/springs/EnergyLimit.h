#pragma once

#include <cmath>

namespace KippoPlayset::Core {

// What a spring's velocity is multiplied by after a push, so that its energy is about that of a displacement
// to the limit. 1 when it has less, and for a limit or a stiffness of 0.
inline float GetEnergyLimitFactor(float stiffness, float displacement, float velocity, float limit) {
  float most = stiffness * limit * limit,
        energy = stiffness * displacement * displacement + velocity * velocity;
  return most > 0 && energy > most ? std::sqrt(most / energy) : 1;
}

}  // namespace KippoPlayset::Core
