#pragma once

#include <string_view>

#include "utils/text/NameValueCollection.h"

namespace KippoUtils {

class HttpUtility {
 public:
  // Reads the part of an address after "?": "name=value&name=value".
  static NameValueCollection ParseQueryString(std::string_view query);
};

}  // namespace KippoUtils
