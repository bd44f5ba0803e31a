/*
 * Logs the four callbacks below through the SDK and raises the two about conversion data as
 * events; those about opening the app end in the log.
 */
#include "biz/attribution/AppsFlyerListener.h"

#include "biz/attribution/IAppsFlyerSdk.h"

namespace KippoBiz {
namespace {

void LogInSdk(std::string_view method, std::string_view text) {
  // Without an SDK, as with the mock platform, there is no log.
  if (const auto& sdk = *IAppsFlyerSdk::Installed) sdk->AFLog(method, text);
}

}  // namespace

void AppsFlyerListener::onConversionDataSuccess(std::string_view json) {
  LogInSdk(__func__, json);
  OnConversionDataReceivedSuccess.Raise(json);
}

void AppsFlyerListener::onConversionDataFail(std::string_view error) {
  LogInSdk(__func__, error);
  OnConversionDataReceivedFailed.Raise(error);
}

void AppsFlyerListener::onAppOpenAttribution(std::string_view data) { LogInSdk(__func__, data); }
void AppsFlyerListener::onAppOpenAttributionFailure(std::string_view error) { LogInSdk(__func__, error); }

}  // namespace KippoBiz

ENGINE_CLASS(KippoBiz::AppsFlyerListener)
