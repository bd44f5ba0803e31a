#pragma once

#include <optional>

#include "biz/attribution/ConversionData.h"
#include "engine/scene/Singleton.h"

namespace KippoBiz {

// A persistent singleton that mirrors an install's campaign into the app's analytics: as super properties,
// and the first time as an event. Organic installs are left out.
class AppsFlyerAnalyticsBridge final : public Engine::PersistentSingleton<AppsFlyerAnalyticsBridge> {
 public:
  static constexpr char AttributionEventName[] = "AppsFlyer Attribution";
  // Of the super properties, which are also the event's parameters.
  static constexpr char ClickTimeKey[] = "AppsFlyer-ClickTime";
  static constexpr char StatusKey[] = "AppsFlyer-Status";
  static constexpr char ClickIdKey[] = "AppsFlyer-ClickId";
  static constexpr char CostCentsKey[] = "AppsFlyer-CostCents";
  static constexpr char InstallTimeKey[] = "AppsFlyer-InstallTime";
  static constexpr char CampaignNameKey[] = "AppsFlyer-Campaign";
  static constexpr char MediaSourceKey[] = "AppsFlyer-MediaSource";
  static constexpr char OriginalCostKey[] = "AppsFlyer-OriginalCost";
  static constexpr char RedirectUrlKey[] = "AppsFlyer-RedirectUrl";

  // Mirrors the cached data, if any, and the next that the AppsFlyerWrapper receives.
  void Initialize(const std::optional<ConversionData>& cached);
  // Tells the SDK, and on request the app's analytics too.
  static void TrackCustomEvent(std::string_view name, const Engine::Json& parameters, bool sendAnalyticEvent);

 private:
  void TrackConversionEvent(bool isFirstDataResponse, const ConversionData& data);
};

}  // namespace KippoBiz
