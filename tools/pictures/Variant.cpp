/*
 * Brings hex colours into one spelling, so that they can be compared as text.
 */
#include "tools/pictures/Variant.h"

#include <cctype>

namespace Pictures {

std::string NormalizeColor(std::string text) {
  for (char& letter : text) letter = static_cast<char>(std::tolower(static_cast<unsigned char>(letter)));
  // Starts behind the '#'; a wrong length is caught below.
  if (!text.starts_with('#') || text.find_first_not_of("0123456789abcdef", 1) != text.npos) return {};
  if (text.size() == 4) return {'#', text[1], text[1], text[2], text[2], text[3], text[3]};
  return text.size() == 7 ? text : std::string();
}

}  // namespace Pictures
