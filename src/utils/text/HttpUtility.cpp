#include "utils/text/HttpUtility.h"

#include <algorithm>
#include <charconv>
#include <cstdint>
#include <string>
#include <utility>

namespace KippoUtils {
namespace {

// A number without a sign. The fallback when it is none.
uint32_t ReadNumber(std::string_view digits, int base, uint32_t fallback) {
  uint32_t value = 0;
  auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), value, base);
  return error == std::errc() && end == digits.data() + digits.size() ? value : fallback;
}

std::string ToUtf8(uint32_t character) {
  auto byte = [](uint32_t value) { return static_cast<char>(value); };
  if (character < 0x80) return {byte(character)};
  if (character < 0x800) return {byte(0xc0 | character >> 6), byte(0x80 | (character & 0x3f))};
  if (character < 0x10000)
    return {byte(0xe0 | character >> 12), byte(0x80 | (character >> 6 & 0x3f)),
            byte(0x80 | (character & 0x3f))};
  return {byte(0xf0 | character >> 18), byte(0x80 | (character >> 12 & 0x3f)),
          byte(0x80 | (character >> 6 & 0x3f)), byte(0x80 | (character & 0x3f))};
}

// What "&name;" stands for; empty when it is nothing known.
std::string ReadEntity(std::string_view name) {
  if (name.starts_with("#")) {
    name.remove_prefix(1);
    bool isHex = name.starts_with("x") || name.starts_with("X");
    uint32_t character = isHex ? ReadNumber(name.substr(1), 16, 0) : ReadNumber(name, 10, 0);
    bool isCharacter = character > 0 && character <= 0x10ffff && (character < 0xd800 || character > 0xdfff);
    return isCharacter ? ToUtf8(character) : std::string();
  }
  constexpr std::pair<std::string_view, std::string_view> entities[] = {
      {"amp", "&"}, {"lt", "<"}, {"gt", ">"}, {"quot", "\""}, {"apos", "'"}};
  for (const auto& [known, text] : entities)
    if (name == known) return std::string(text);
  return {};
}

std::string DecodeHtml(std::string_view text) {
  std::string result;
  while (!text.empty()) {
    size_t length = 1;
    size_t end = text[0] == '&' ? text.find_first_of("&;", 1) : std::string_view::npos;
    std::string character;
    if (end != std::string_view::npos && text[end] == ';') character = ReadEntity(text.substr(1, end - 1));
    if (!character.empty()) length = end + 1;
    result += character.empty() ? text.substr(0, 1) : character;
    text.remove_prefix(length);
  }
  return result;
}

std::string DecodeUrl(std::string_view text) {
  std::string result;
  for (size_t i = 0; i < text.size(); ++i) {
    constexpr uint32_t none = 256;
    uint32_t value =
        text[i] == '%' && i + 2 < text.size() ? ReadNumber(text.substr(i + 1, 2), 16, none) : none;
    if (value != none) {
      result += static_cast<char>(value);
      i += 2;
    } else {
      result += text[i] == '+' ? ' ' : text[i];
    }
  }
  return result;
}

}  // namespace

NameValueCollection HttpUtility::ParseQueryString(std::string_view query) {
  NameValueCollection result;
  if (query.starts_with('?')) query.remove_prefix(1);
  if (query.empty()) return result;
  std::string text = DecodeHtml(query);
  for (std::string_view rest = text;;) {
    size_t end = std::min(rest.find('&'), rest.size());
    std::string_view part = rest.substr(0, end);
    size_t equals = part.find('=');
    if (equals == std::string_view::npos)
      result.Add(std::nullopt, DecodeUrl(part));
    else
      result.Add(DecodeUrl(part.substr(0, equals)), DecodeUrl(part.substr(equals + 1)));
    if (end == rest.size()) return result;
    rest.remove_prefix(end + 1);
  }
}

}  // namespace KippoUtils
