#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>

namespace Content {

// 32 hex digits that are different for different texts.
std::string Hash(std::string_view text);
inline std::string Hash(std::span<const uint8_t> bytes) {
  return Hash(std::string_view(reinterpret_cast<const char*>(bytes.data()), bytes.size()));
}

}  // namespace Content
