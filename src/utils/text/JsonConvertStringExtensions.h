#pragma once

#include <string>
#include <string_view>

namespace KippoUtils {

// Names as code writes them ("ImageUrl") and as web services do ("image_url"). Only the letters A to Z have a
// case, whatever the device's language.
class JsonConvertStringExtensions {
 public:
  // "word" becomes "Word".
  static std::string SingleWordToPascalCase(std::string_view word);
  static std::string UnderscoreWordsToPascalCase(std::string_view words);
  static std::string PascalToUnderscoreCase(std::string_view words);
};

}  // namespace KippoUtils
