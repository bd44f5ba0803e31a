#pragma once

#include <map>
#include <string>

namespace Pictures {

// Which colour takes the place of which, both as "#rrggbb" in lower case.
using ColorMap = std::map<std::string, std::string>;

// One of the pictures that a file gives: all of it or a part, as drawn or recoloured.
struct Variant {
  // The id of an element; empty for the whole picture.
  std::string Part;
  ColorMap Colors;
};

// "#F80" is "#ff8800". Empty for what is no such colour.
std::string NormalizeColor(std::string text);

}  // namespace Pictures
