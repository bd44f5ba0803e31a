#pragma once

#include <optional>
#include <string>

#include "biz/attribution/AppsFlyerListener.h"
#include "biz/attribution/AppsFlyerPlatforms.h"
#include "biz/attribution/ConversionData.h"
#include "engine/scene/Singleton.h"

namespace KippoBiz {

struct AppsFlyerData {
  std::string IosApiKey, IosAppId, AndroidApiKey, AndroidAppId;
};

// A persistent singleton that starts the attribution SDK, and keeps what it says of how the app came to be
// installed. Once that has come, or a minute has passed, tracking becomes anonymous.
class AppsFlyerWrapper final : public Engine::PersistentSingleton<AppsFlyerWrapper> {
 public:
  // The SDK finds the object of its callbacks by this name.
  static constexpr char AppsFlyerTrackerCallbacksObjectName[] = "AppsFlyerTrackerCallbacks";
  static constexpr char HasReceivedConversionDataKey[] = "Zimble.AppsFlyer.HasReceivedConversionData";
  static constexpr char ConversionJsonPrefKey[] = "Zimble.AppsFlyer.ConversionDataJson";
  static constexpr float CoppaDelayDurationSeconds = 60;

  // Whether it is the first time on this device, and the data. That of a time-out is organic.
  Engine::Event<bool, const ConversionData&> OnConversionDataReceived;
  // The time-out still follows.
  Engine::Event<std::string_view> OnConversionDataError;

  void SetAPIKeys(AppsFlyerData keys) { m_Keys = std::move(keys); }
  // Does nothing without keys, or while a request is in progress.
  void LoadConversionData();
  // Tracking is anonymous from now on. Nothing happens before the SDK was started.
  void EnableCoppaCompliance();
  bool IsRequestInProgress() const { return m_IsRequestInProgress; }
  // Null before the SDK was started.
  AppsFlyerListener* GetSDKListener() const { return m_Listener.Get(); }

  // From an earlier load, also of an earlier run.
  static bool HasCachedConversionData();
  static std::optional<ConversionData> LoadCachedConversionData();

 private:
  void StartSdk();
  void OnSuccess(std::string_view json);
  void OnFailure(std::string_view error);
  Engine::FrameTask TimeOut();
  void Deliver(std::string_view json);
  void EndRequest();

  std::optional<AppsFlyerData> m_Keys;
  std::unique_ptr<IAppsFlyerPlatform> m_Platform;
  Engine::Ref<AppsFlyerListener> m_Listener;
  bool m_IsRequestInProgress = false;
  Engine::TaskHandle m_TimeOut;
};

}  // namespace KippoBiz
