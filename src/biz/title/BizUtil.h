#pragma once

#include <map>
#include <string>

namespace KippoBiz::BizUtil {

// Holds a JSON object of texts, in base64.
constexpr char preferenceWebClientPreferences[] = "kippoBizWebClientPreferences";

// What the service's pages have stored on this device. None when that is unreadable.
std::map<std::string, std::string> GetWebClientPreferences();

}  // namespace KippoBiz::BizUtil
