/*
 * Converts a 128-bit digest to hex text and back, as two 64-bit halves with the high one first.
 */
#include "content/bundles/AssetBundleHash.h"

#include <charconv>

namespace KippoCore::AssetBundles {
namespace {

constexpr size_t DigitsPerHalf = 16;

bool ReadHalf(std::string_view digits, uint64_t& value) {
  auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), value, 16);
  // from_chars stops at the first character that is no digit: "12g4" would pass as 0x12 without
  // the check of the end.
  return error == std::errc() && end == digits.data() + digits.size();
}

}  // namespace

AssetBundleHash AssetBundleHash::Parse(std::string_view text) {
  AssetBundleHash hash;
  bool isHash = text.size() == 2 * DigitsPerHalf && ReadHalf(text.substr(0, DigitsPerHalf), hash.High) &&
                ReadHalf(text.substr(DigitsPerHalf), hash.Low);
  // High may be filled already when the second half fails, so a fresh hash is returned.
  return isHash ? hash : AssetBundleHash();
}

std::string AssetBundleHash::ToText() const {
  std::string text;
  for (uint64_t half : {High, Low})
    for (int shift = 60; shift >= 0; shift -= 4) text += "0123456789abcdef"[half >> shift & 15];
  return text;
}

}  // namespace KippoCore::AssetBundles
