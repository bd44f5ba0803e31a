#include "utils/storage/StoredText.h"

#include <algorithm>
#include <charconv>
#include <cmath>

namespace KippoUtils::StoredText {
namespace {

std::string_view Trim(std::string_view text) {
  constexpr char Blanks[] = " \t\r\n";
  text.remove_prefix(std::min(text.find_first_not_of(Blanks), text.size()));
  return text.substr(0, text.find_last_not_of(Blanks) + 1);
}

template <class T>
std::optional<T> ToNumber(std::string_view text) {
  text = Trim(text);
  if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);
  T number;
  auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  if (error != std::errc() || end != text.data() + text.size()) return {};
  return number;
}

}  // namespace

std::string FromDouble(double value) {
  if (std::isnan(value)) return "NaN";
  if (std::isinf(value)) return value > 0 ? "Infinity" : "-Infinity";
  bool isPlain = value == 0 || (std::abs(value) >= 1e-4 && std::abs(value) < 1e15);
  char buffer[64];
  char* end = std::to_chars(buffer, buffer + sizeof buffer, value,
                            isPlain ? std::chars_format::fixed : std::chars_format::scientific)
                  .ptr;
  std::replace(buffer, end, 'e', 'E');
  return {buffer, end};
}

std::optional<double> ToDouble(std::string_view text) {
  // With a second comma or a point it is then no number.
  std::string withPoint(text);
  std::ranges::replace(withPoint, ',', '.');
  return ToNumber<double>(withPoint);
}

std::optional<int> ToInt(std::string_view text) { return ToNumber<int>(text); }

std::optional<bool> ToBool(std::string_view text) {
  auto is = [&](std::string_view word) {
    return std::ranges::equal(Trim(text), word, [](char c, char lower) { return (c | 0x20) == lower; });
  };
  if (!is("true") && !is("false")) return {};
  return is("true");
}

}  // namespace KippoUtils::StoredText
