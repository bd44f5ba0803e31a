#pragma once

#include <cstdint>

#include "engine/core/Math.h"

namespace Engine {

// One living particle, in the space of its emitter. Size and colour are those of its birth.
struct Particle {
  Vector2 Position, Velocity;
  float Age = 0, Lifetime = 1;
  float Size = 1;
  // Degrees, and degrees a second.
  float Angle = 0, Spin = 0;
  Color32 Color;
  // Which of the emitter's pictures it shows.
  uint32_t Picture = 0;
};

}  // namespace Engine
