#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "engine/core/Math.h"

namespace Engine {

// The pixels of a PNG file, bottom row first. None when it is broken, cut off or too large.
struct Png {
  Png(std::span<const uint8_t> data, unsigned maxSide);

  int Width = 0, Height = 0;
  std::vector<Color32> Pixels;
};

}  // namespace Engine
