#pragma once

#include "biz/attribution/AppsFlyerWrapper.h"

namespace KippoBiz {

// The entry to attribution, a persistent singleton. It also runs the install promotion: when the app was
// installed through a promotional link, the link's parameters are handed out, once on each device. Nothing in
// the app starts it.
class AppsFlyerController final : public Engine::PersistentSingleton<AppsFlyerController> {
 public:
  static constexpr char AppsFlyer_InstallPromotionProcessed[] = "Zimble.AppsFlyer.InstallPromotionProcessed";

  Engine::Event<> OnInstallPromotionFetchStarted;
  Engine::Event<const UrlParameters&> OnInstallPromotionFound;
  Engine::Event<> OnInstallPromotionNone;
  // The listener shows a parents' gate, and calls one of the two ParentalGate methods.
  Engine::Event<> OnInstallPromotionShowParentalLock;

  // It does not start the SDK; AppsFlyerWrapper::LoadConversionData does.
  static void Initialize(AppsFlyerData keys);

  void LoadInstallPromotionData();
  void ParentalGatePassed() { OnInstallPromotionFetchStarted.Raise(); }
  // The promotion is never offered again.
  void ParentalGateCancelled() { FinishPromotion({}); }

 private:
  void ListenForConversionData();
  void OnConversionData(bool isFirstLaunch, const ConversionData& data);
  void FinishPromotion(const UrlParameters& parameters);
};

}  // namespace KippoBiz
