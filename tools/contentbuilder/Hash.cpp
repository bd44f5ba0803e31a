/*
 * Takes the SHA-256 digest of a text through OpenSSL and writes its first 16 bytes as 32
 * lower-case hex digits.
 */
#include "tools/contentbuilder/Hash.h"

#include <openssl/evp.h>

namespace Content {

std::string Hash(std::string_view text) {
  unsigned char digest[EVP_MAX_MD_SIZE];
  EVP_Digest(text.data(), text.size(), digest, nullptr, EVP_sha256(), nullptr);
  std::string digits;
  for (int i = 0; i < 16; ++i) {
    digits += "0123456789abcdef"[digest[i] >> 4];
    digits += "0123456789abcdef"[digest[i] & 15];
  }
  return digits;
}

}  // namespace Content
