#pragma once

#include "engine/core/Math.h"

namespace Vimmel::Spots {

// Straight up, and just fast enough to rise so high. A height below 0 counts as 0.
inline Engine::Vector2 CalculateTossVelocity(float gravity, float height) {
  return {0, std::sqrt(std::max(0.0f, 2 * gravity * height))};
}

}  // namespace Vimmel::Spots
