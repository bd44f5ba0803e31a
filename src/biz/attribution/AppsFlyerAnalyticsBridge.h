#pragma once

#include <optional>

#include "biz/attribution/ConversionData.h"
#include "engine/scene/Singleton.h"

namespace KippoBiz {

// A persistent singleton that mirrors an install's campaign into the app's analytics: as super properties,
// and the first time as the event "AppsFlyer Attribution". Organic installs are left out.
class AppsFlyerAnalyticsBridge final : public Engine::PersistentSingleton<AppsFlyerAnalyticsBridge> {
 public:
  // Mirrors the cached data, if any, and the next that the AppsFlyerWrapper receives.
  void Initialize(const std::optional<ConversionData>& cached);
  // Tells the SDK, and on request the app's analytics too.
  static void TrackCustomEvent(std::string_view name, const Engine::Json& parameters, bool sendAnalyticEvent);

 private:
  void TrackConversionEvent(bool isFirstDataResponse, const ConversionData& data);
};

}  // namespace KippoBiz
