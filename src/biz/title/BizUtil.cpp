#include "biz/title/BizUtil.h"

#include "biz/DebugUtil.h"
#include "engine/device/Preferences.h"
#include "utils/text/Base64.h"
#include "utils/text/JsonConvert.h"

namespace KippoBiz::BizUtil {

std::map<std::string, std::string> GetWebClientPreferences() {
  if (!Engine::Preferences::Has(preferenceWebClientPreferences)) return {};
  std::string json;
  try {
    json = KippoUtils::Base64::Decode(Engine::Preferences::GetText(preferenceWebClientPreferences));
    return KippoUtils::JsonConvert::DeserializeObject<std::map<std::string, std::string>>(json);
  } catch (const std::exception&) {
    DebugUtil::Log("-> Could not parse json data for WebClientPreferences:\n{0}", json);
    return {};
  }
}

}  // namespace KippoBiz::BizUtil
