#include "utils/text/Base64.h"

#include <openssl/evp.h>

#include <stdexcept>

namespace KippoUtils::Base64 {
namespace {

int Convert(decltype(&EVP_EncodeBlock) convert, std::string_view from, std::string& to) {
  return convert(reinterpret_cast<unsigned char*>(to.data()),
                 reinterpret_cast<const unsigned char*>(from.data()), static_cast<int>(from.size()));
}

}  // namespace

std::string Encode(std::string_view bytes) {
  std::string text((bytes.size() + 2) / 3 * 4, '\0');
  Convert(EVP_EncodeBlock, bytes, text);
  return text;
}

std::string Decode(std::string_view text) {
  std::string letters(text);
  std::erase_if(letters, [](char c) { return c == ' ' || c == '\t' || c == '\r' || c == '\n'; });
  if (letters.empty()) return {};
  std::string bytes(letters.size(), '\0');
  int size = Convert(EVP_DecodeBlock, letters, bytes);
  if (size < 3) throw std::invalid_argument("The text is not in base64.");
  // Each "=" at the end was read as a byte.
  bytes.resize(static_cast<size_t>(size - letters.ends_with('=') - letters.ends_with("==")));
  return bytes;
}

}  // namespace KippoUtils::Base64
