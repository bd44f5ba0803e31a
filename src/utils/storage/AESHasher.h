#pragma once

#include <array>
#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace KippoUtils {

// The cipher of the store's file: AES-128 in CBC mode, with the key as the initialisation vector and zero
// bytes as padding. Stored files rely on exactly this. It keeps casual readers out and no more: equal
// beginnings look equal, and nothing shows that a file was changed. Do not use it for anything new.
class AESHasher {
 public:
  using Key = std::array<uint8_t, 16>;

  // PBKDF2 with HMAC-SHA1 and 1000 rounds.
  static Key GetHashKey(std::string_view hashKey, std::string_view salt);

  static std::vector<uint8_t> Encrypt(const Key& key, std::span<const uint8_t> dataToEncrypt);
  // The answer is in base64.
  static std::string Encrypt(const Key& key, std::string_view stringToEncrypt);
  // The padding stays in the answer. Both throw for what Encrypt cannot have made; a wrong key gives
  // nonsense.
  static std::vector<uint8_t> Decrypt(const Key& key, std::span<const uint8_t> encryptedData);
  static std::string Decrypt(const Key& key, std::string_view encryptedString);
};

}  // namespace KippoUtils
