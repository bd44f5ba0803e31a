/*
 * Derives a 16-byte key and runs whole blocks through OpenSSL. Both directions share RunCipher;
 * Encrypt fills up the last block first, and the string versions wrap the byte versions in base64.
 * Failures of the cipher come out as exceptions, not as empty results.
 */
#include "utils/storage/AESHasher.h"

#include <openssl/evp.h>

#include <memory>
#include <stdexcept>

#include "utils/text/Base64.h"

namespace KippoUtils {
namespace {

using Bytes = std::vector<uint8_t>;

constexpr size_t BlockSize = 16;
constexpr int Rounds = 1000;

// Works in place on its own copy, so the result is as long as the input.
Bytes RunCipher(const AESHasher::Key& key, Bytes blocks, bool isEncrypting) {
  if (blocks.size() % BlockSize != 0) throw std::invalid_argument("The data ends in the middle of a block.");
  if (blocks.empty()) return blocks;
  std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> cipher(EVP_CIPHER_CTX_new(),
                                                                         &EVP_CIPHER_CTX_free);
  int size = 0;
  // Padding is switched off after the cipher is set. As only whole blocks come in, the update call
  // yields all of them and no final call is needed; the size check below confirms it.
  bool isDone =
      cipher &&
      EVP_CipherInit_ex(cipher.get(), EVP_aes_128_cbc(), nullptr, key.data(), key.data(), isEncrypting) &&
      EVP_CIPHER_CTX_set_padding(cipher.get(), 0) &&
      EVP_CipherUpdate(cipher.get(), blocks.data(), &size, blocks.data(), static_cast<int>(blocks.size()));
  if (!isDone || static_cast<size_t>(size) != blocks.size()) throw std::runtime_error("The cipher failed.");
  return blocks;
}

}  // namespace

AESHasher::Key AESHasher::GetHashKey(std::string_view hashKey, std::string_view salt) {
  Key key;
  if (!PKCS5_PBKDF2_HMAC_SHA1(hashKey.data(), static_cast<int>(hashKey.size()),
                              reinterpret_cast<const uint8_t*>(salt.data()), static_cast<int>(salt.size()),
                              Rounds, static_cast<int>(key.size()), key.data()))
    throw std::runtime_error("The key cannot be derived.");
  return key;
}

Bytes AESHasher::Encrypt(const Key& key, std::span<const uint8_t> dataToEncrypt) {
  Bytes blocks(dataToEncrypt.begin(), dataToEncrypt.end());
  // Rounds up to whole blocks with zero bytes: 20 bytes give (20 + 15) / 16 * 16 = 32, while 16
  // stay 16.
  blocks.resize((blocks.size() + BlockSize - 1) / BlockSize * BlockSize);
  return RunCipher(key, std::move(blocks), true);
}

std::string AESHasher::Encrypt(const Key& key, std::string_view stringToEncrypt) {
  Bytes bytes = Encrypt(key, Bytes(stringToEncrypt.begin(), stringToEncrypt.end()));
  return Base64::Encode(std::string(bytes.begin(), bytes.end()));
}

Bytes AESHasher::Decrypt(const Key& key, std::span<const uint8_t> encryptedData) {
  return RunCipher(key, Bytes(encryptedData.begin(), encryptedData.end()), false);
}

std::string AESHasher::Decrypt(const Key& key, std::string_view encryptedString) {
  std::string encrypted = Base64::Decode(encryptedString);
  Bytes bytes = Decrypt(key, Bytes(encrypted.begin(), encrypted.end()));
  // The zero bytes are still at the end, so a text of 20 bytes comes back as 32 and the caller
  // must deal with the rest.
  return {bytes.begin(), bytes.end()};
}

}  // namespace KippoUtils
