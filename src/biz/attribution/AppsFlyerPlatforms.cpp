/*
 * Starts the real SDK, or stands in for it with one delayed callback.
 */
#include "biz/attribution/AppsFlyerPlatforms.h"

#include "biz/FrameTaskRunner.h"
#include "biz/attribution/AppsFlyerListener.h"

using namespace Engine;

namespace KippoBiz {

void AppsFlyerAndroidPlatform::Initialize(std::string_view apiKey, std::string_view appId,
                                          AppsFlyerListener& listener) {
  Log::Message(nullptr, "[AppsFlyerAndroidPlatform] Init AppsFlyer {0}", m_Sdk->getSdkVersion());
  // The listener goes in before the start, so that an answer finds it.
  m_Sdk->initSDK(apiKey, appId, listener);
  m_Sdk->startSDK();
}

void AppsFlyerMockPlatform::Initialize(std::string_view, std::string_view, AppsFlyerListener& listener) {
  // An empty object has no status, which ConversionData takes for organic.
  FrameTaskRunner::DelayForSeconds(1, {[&listener] { listener.onConversionDataSuccess("{}"); }, &listener});
}

}  // namespace KippoBiz
