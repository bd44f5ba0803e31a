/*
 * Hands the keys to the wrapper and the cached data to the bridge, and decides how the install
 * promotion goes on. LoadInstallPromotionData uses an answer that is cached, waits for one under
 * way, or asks for the parents' gate first. An answer or a cancelled gate ends in FinishPromotion,
 * which marks the promotion as processed and raises its result.
 */
#include "biz/attribution/AppsFlyerController.h"

#include "biz/attribution/AppsFlyerAnalyticsBridge.h"
#include "engine/device/Preferences.h"

using namespace Engine;

namespace KippoBiz {

void AppsFlyerController::Initialize(AppsFlyerData keys) {
  if (auto* wrapper = AppsFlyerWrapper::GetInstance()) wrapper->SetAPIKeys(std::move(keys));
  if (auto* bridge = AppsFlyerAnalyticsBridge::GetInstance())
    bridge->Initialize(AppsFlyerWrapper::LoadCachedConversionData());
}

void AppsFlyerController::LoadInstallPromotionData() {
  const AppsFlyerWrapper* wrapper = AppsFlyerWrapper::GetInstance();
  if (!wrapper || Preferences::Has(AppsFlyer_InstallPromotionProcessed)) {
    OnInstallPromotionNone.Raise();
  } else if (wrapper->IsRequestInProgress()) {
    OnInstallPromotionFetchStarted.Raise();
    ListenForConversionData();
  } else if (std::optional<ConversionData> cached = AppsFlyerWrapper::LoadCachedConversionData()) {
    OnConversionData(false, *cached);
  } else if (OnInstallPromotionShowParentalLock.IsEmpty()) {
    // The promotion is not marked as processed here, so a later call can try again.
    Log::Error(nullptr, "[AppsFlyerController] - Could not spawn parental gate.");
  } else {
    // Listening comes first, or an answer that arrives while the event is being raised would be
    // missed.
    ListenForConversionData();
    OnInstallPromotionShowParentalLock.Raise();
  }
}

void AppsFlyerController::ListenForConversionData() {
  Subscribe<&AppsFlyerWrapper::OnConversionDataReceived, &AppsFlyerController::OnConversionData>(
      AppsFlyerWrapper::GetInstance());
}

void AppsFlyerController::OnConversionData(bool, const ConversionData& data) {
  FinishPromotion(data.GetUrlParametersFromData(true));
}

void AppsFlyerController::FinishPromotion(const UrlParameters& parameters) {
  Unsubscribe<&AppsFlyerWrapper::OnConversionDataReceived, &AppsFlyerController::OnConversionData>(
      AppsFlyerWrapper::GetInstance());
  // Set before the events, so that a listener that loads the promotion again finds it processed.
  Preferences::SetInt(AppsFlyer_InstallPromotionProcessed, 1);
  if (parameters.empty())
    OnInstallPromotionNone.Raise();
  else
    OnInstallPromotionFound.Raise(parameters);
}

}  // namespace KippoBiz

ENGINE_CLASS(KippoBiz::AppsFlyerController)
