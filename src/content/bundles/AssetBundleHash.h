#pragma once

#include <compare>
#include <cstdint>
#include <string>
#include <string_view>

namespace KippoCore::AssetBundles {

// The digest of a bundle's content: 128 bits, written as 32 hex digits. All zero means that there is none.
struct AssetBundleHash {
  // None when the text is no hash.
  static AssetBundleHash Parse(std::string_view text);
  std::string ToText() const;

  explicit operator bool() const { return High || Low; }
  auto operator<=>(const AssetBundleHash&) const = default;

  uint64_t High = 0, Low = 0;
};

}  // namespace KippoCore::AssetBundles
