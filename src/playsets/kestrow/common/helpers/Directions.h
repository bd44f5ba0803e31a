#pragma once

#include "engine/core/Math.h"

namespace Kestrow {

// -1, 1, or 0 for exactly 0.
constexpr int GetDirection(float value) { return (value > 0) - (value < 0); }

// From the x axis, counter-clockwise, -180 to 180.
inline float GetDegrees(Engine::Vector2 direction) {
  return std::atan2(direction.Y, direction.X) * Engine::RadiansToDegrees;
}

}  // namespace Kestrow
