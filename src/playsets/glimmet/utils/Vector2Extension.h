/*
 * Turns a vector about the origin by an angle in degrees.
 */
#pragma once

#include <cmath>

#include "engine/core/Math.h"

namespace Glimmet::Utils::Vector2Extension {

// Against the clock.
inline Engine::Vector2 Rotate(Engine::Vector2 v, float degrees) {
  const float sine = std::sin(degrees * Engine::DegreesToRadians),
              cosine = std::cos(degrees * Engine::DegreesToRadians);
  // With Y pointing up, (1, 0) turned by 90 degrees becomes (0, 1), up to rounding.
  return {v.X * cosine - v.Y * sine, v.X * sine + v.Y * cosine};
}

}  // namespace Glimmet::Utils::Vector2Extension
