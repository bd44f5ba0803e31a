#include "utils/text/JsonConvertStringExtensions.h"

namespace KippoUtils {
namespace {

bool IsUpper(char c) { return c >= 'A' && c <= 'Z'; }
bool IsLower(char c) { return c >= 'a' && c <= 'z'; }

}  // namespace

std::string JsonConvertStringExtensions::SingleWordToPascalCase(std::string_view word) {
  std::string result(word);
  if (!result.empty() && IsLower(result[0])) result[0] -= 'a' - 'A';
  return result;
}

std::string JsonConvertStringExtensions::UnderscoreWordsToPascalCase(std::string_view words) {
  std::string result;
  while (!words.empty()) {
    size_t end = std::min(words.find('_'), words.size());
    result += SingleWordToPascalCase(words.substr(0, end));
    words.remove_prefix(std::min(end + 1, words.size()));
  }
  return result;
}

std::string JsonConvertStringExtensions::PascalToUnderscoreCase(std::string_view words) {
  std::string result;
  for (char c : words) {
    if (IsUpper(c) && !result.empty()) result += '_';
    result += IsUpper(c) ? static_cast<char>(c + ('a' - 'A')) : c;
  }
  return result;
}

}  // namespace KippoUtils
