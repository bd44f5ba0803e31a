#pragma once

#include <string>
#include <string_view>

// Bytes as text, in the standard alphabet with "+", "/" and "=" padding.
namespace KippoUtils::Base64 {

std::string Encode(std::string_view bytes);
// Skips white space. Throws when the text is not in base64.
std::string Decode(std::string_view text);

}  // namespace KippoUtils::Base64
