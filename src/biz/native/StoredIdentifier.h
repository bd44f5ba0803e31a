#pragma once

#include <string>

namespace KippoBiz {

// The identifier that a preference keeps. The first time it is made at random: each "x" of the pattern
// becomes a hexadecimal digit.
std::string GetStoredIdentifier(std::string_view preference, std::string pattern);

}  // namespace KippoBiz
