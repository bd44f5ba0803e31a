#include "utils/storage/MD5Hash.h"

#include <openssl/evp.h>

#include <stdexcept>

#include "engine/core/Format.h"

namespace KippoUtils {

std::string MD5Hash::Hash(std::string_view input) {
  uint8_t digest[16];
  if (!EVP_Digest(input.data(), input.size(), digest, nullptr, EVP_md5(), nullptr))
    throw std::runtime_error("There is no MD5 on this machine.");
  std::string hex;
  for (uint8_t byte : digest) hex += Engine::Format("{0:x2}", byte);
  return hex;
}

}  // namespace KippoUtils
