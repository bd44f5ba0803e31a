#pragma once

#include <string_view>

#include "tools/pictures/OutlineBuilder.h"

namespace Pictures {

// Draws the `d` attribute of a path. Throws `std::invalid_argument` for malformed data.
void DrawPathData(std::string_view data, OutlineBuilder& pen);

}  // namespace Pictures
