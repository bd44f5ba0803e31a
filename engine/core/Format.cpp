/*
 * Turns a format and a list of values into one text. FormatList walks the format once and hands
 * the form of each placeholder it can resolve to AppendTo, which appends straight to the result.
 * AppendTo tries the letter forms first, then a picture and last the plain form, so a form that
 * fits nothing still prints the value.
 */
#include "engine/core/Format.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <cstdlib>

namespace Engine {
namespace {

// Succeeds only when the whole text is one number within the int range: an empty text, "4x" and
// "-1" all fail.
bool ParseNumber(std::string_view text, int& number) {
  auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  return error == std::errc() && end == text.data() + text.size() && number >= 0;
}

std::string Fixed(double value, int decimals) {
  // Room for the longest result: a sign, 309 whole digits, the point and 60 decimals make 371
  // characters.
  char buffer[512];
  auto [end, error] = std::to_chars(buffer, buffer + sizeof buffer, value, std::chars_format::fixed,
                                    std::clamp(decimals, 0, 60));
  if (error != std::errc()) return "?";
  std::string number(buffer, end);
  // What rounds to zero has no sign.
  return number.starts_with('-') && number.find_first_not_of("-0.") == std::string::npos ? number.substr(1)
                                                                                         : number;
}

// Pads only the whole part and keeps the sign in front: "-5" with 4 digits gives "-0005", "3.5"
// with 2 gives "03.5".
std::string WithDigits(std::string number, size_t digits) {
  bool negative = number.starts_with('-');
  std::string body = negative ? number.substr(1) : number;
  size_t whole = std::min(body.find('.'), body.size());
  if (whole < digits) body.insert(0, digits - whole, '0');
  return negative ? "-" + body : body;
}

// A picture such as "0000" or "0.0##": digits before the point are a minimum, '#' after it drop zeros.
bool AppendPicture(std::string& text, double value, std::string_view picture) {
  size_t point = std::min(picture.find('.'), picture.size());
  std::string_view whole = picture.substr(0, point);
  std::string_view fraction = point < picture.size() ? picture.substr(point + 1) : std::string_view();
  auto isPicture = [](char c) { return c == '0' || c == '#'; };
  // Nothing is appended before this check, so on false the caller can still write the value
  // another way.
  if (picture.empty() || !std::ranges::all_of(whole, isPicture) || !std::ranges::all_of(fraction, isPicture))
    return false;
  std::string number = Fixed(value, static_cast<int>(fraction.size()));
  // Decimals up to the last '0' of the picture stay. For 1.5 and "0.0##" the number starts as
  // "1.500", kept is 1 and two zeros go, leaving "1.5".
  size_t kept = fraction.find_last_of('0') == std::string_view::npos ? 0 : fraction.find_last_of('0') + 1;
  for (size_t i = fraction.size(); i > kept && number.ends_with('0'); --i) number.pop_back();
  if (number.ends_with('.')) number.pop_back();
  text += WithDigits(number, static_cast<size_t>(std::ranges::count(whole, '0')));
  return true;
}

}  // namespace

void FormatArgument::AppendTo(std::string& text, std::string_view form) const {
  if (m_Kind == Kind::Text) {
    text += m_Text;
    return;
  }
  bool isInteger = m_Kind == Kind::Integer;
  double real = isInteger ? static_cast<double>(m_Integer) : m_Real;
  if (!form.empty()) {
    char kind = form[0];
    int digits = 0;
    bool hasDigits = form.size() == 1 || ParseNumber(form.substr(1), digits);
    digits = std::min(digits, 99);
    if ((kind == 'D' || kind == 'd') && isInteger && hasDigits) {
      text += WithDigits(std::to_string(m_Integer), static_cast<size_t>(digits));
      return;
    }
    if ((kind == 'x' || kind == 'X') && isInteger && hasDigits) {
      char buffer[20];
      // The cast shows a negative value in two's complement, so -1 gives sixteen digits f.
      auto end = std::to_chars(buffer, buffer + sizeof buffer, static_cast<uint64_t>(m_Integer), 16).ptr;
      std::string number(buffer, end);
      if (kind == 'X')
        std::ranges::transform(number, number.begin(), [](char c) { return c >= 'a' ? c - 32 : c; });
      text += WithDigits(number, static_cast<size_t>(digits));
      return;
    }
    if ((kind == 'F' || kind == 'f') && hasDigits) {
      text += Fixed(real, form.size() == 1 ? 2 : digits);
      return;
    }
    if (AppendPicture(text, real, form)) return;
  }
  if (isInteger) {
    text += std::to_string(m_Integer);
    return;
  }
  char buffer[64];
  // Zero is named apart because it lies below 1e-5. Infinity and not-a-number fail the test and
  // take the scientific style.
  bool isUsual = real == 0 || (std::abs(real) >= 1e-5 && std::abs(real) < 1e15);
  auto style = isUsual ? std::chars_format::fixed : std::chars_format::scientific;
  // A float is narrowed back first, so that the shortest text is sought at float precision: 0.1f
  // gives "0.1", not "0.10000000149011612".
  auto end = m_Kind == Kind::Float
                 ? std::to_chars(buffer, buffer + sizeof buffer, static_cast<float>(m_Real), style).ptr
                 : std::to_chars(buffer, buffer + sizeof buffer, m_Real, style).ptr;
  text.append(buffer, end);
}

std::string FormatList(std::string_view format, std::span<const FormatArgument> arguments) {
  std::string text;
  text.reserve(format.size() + arguments.size() * 8);
  for (size_t i = 0; i < format.size(); ++i) {
    char c = format[i];
    if ((c == '{' || c == '}') && i + 1 < format.size() && format[i + 1] == c) {
      text += c;
      ++i;
      continue;
    }
    size_t close = c == '{' ? format.find('}', i) : std::string_view::npos;
    if (close != std::string_view::npos) {
      std::string_view inside = format.substr(i + 1, close - i - 1);
      // For "{1:D4}" inside is "1:D4" and colon is 1, so the index is 1 and the form "D4".
      size_t colon = std::min(inside.find(':'), inside.size());
      int index = 0;
      if (ParseNumber(inside.substr(0, colon), index) && static_cast<size_t>(index) < arguments.size()) {
        arguments[static_cast<size_t>(index)].AppendTo(
            text, colon < inside.size() ? inside.substr(colon + 1) : std::string_view());
        i = close;
        continue;
      }
    }
    // Also reached by a '{' that could not be resolved. Only that brace is copied and the scan
    // goes on behind it, so "{9}" with one value comes out unchanged.
    text += c;
  }
  return text;
}

}  // namespace Engine
