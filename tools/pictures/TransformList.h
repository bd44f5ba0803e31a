#pragma once

#include <string_view>

#include "tools/pictures/Geometry.h"

namespace Pictures {

// The value of a `transform` attribute. Throws `std::invalid_argument`.
Transform ReadTransform(std::string_view text);

}  // namespace Pictures
