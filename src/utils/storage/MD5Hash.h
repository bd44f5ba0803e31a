#pragma once

#include <string>
#include <string_view>

namespace KippoUtils {

class MD5Hash {
 public:
  // 32 hex digits in lower case. For making names, not for proving anything.
  static std::string Hash(std::string_view input);
};

}  // namespace KippoUtils
