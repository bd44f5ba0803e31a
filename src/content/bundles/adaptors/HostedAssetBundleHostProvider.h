#pragma once

#include <chrono>
#include <cstdint>
#include <functional>
#include <map>
#include <string>

#include "engine/scene/Component.h"

namespace Engine {
class WebRequest;
}

namespace KippoCore::AssetBundles {

enum class HostProviderState : int32_t { Unknown = 0, Running = 1, Complete = 2, Error = 3 };

// Asks a web service which bundle host to use; wait for it with Until. It gives up after 30 seconds. Its
// answer, good or bad, holds for 15 seconds.
class HostedAssetBundleHostProvider final : public Engine::Awaitable {
 public:
  using TimePoint = std::chrono::system_clock::time_point;
  using AppInfo = std::map<std::string, std::string>;

  static constexpr char AppInfoAppVersionKey[] = "AppVersion", AppInfoLocaleKey[] = "Locale",
                        AppInfoPlatformKey[] = "Platform", AppInfoBundleIdKey[] = "BundleId",
                        AppProductLineKey[] = "ProductLine";
  // Fills in, under those keys, what the service is told of the app. Without it the values are empty.
  static void SetCollectAppInfo(std::function<void(AppInfo&)> collectAppInfo);
  // Tells the time, in place of the system's clock.
  static void SetClock(std::function<TimePoint()> clock);

  // The whole address of the question. Empty when there is no service.
  static std::string GetRequestUrl(const std::string& serverUrl);
  // When a state that begins now will be over.
  static TimePoint GetExpiresAt(HostProviderState state);

  // Its tasks run on the runner.
  HostedAssetBundleHostProvider(Engine::Component& runner, std::string url);

  bool IsDone() override { return m_State != HostProviderState::Running; }
  HostProviderState GetState() const { return m_State; }
  // The first part of every bundle's address. Empty unless the service has named one.
  const std::string& GetHostName() const { return m_HostName; }
  TimePoint GetExpiresAt() const { return m_ExpiresAt; }
  bool HasExpiredData() const;
  // Gives up, if it is still running.
  void Cancel();

 private:
  Engine::FrameTask Request(std::string url);
  Engine::FrameTask TimeOut(TimePoint end);
  void Read(const Engine::WebRequest& request);
  void Finish(HostProviderState state);

  HostProviderState m_State = HostProviderState::Running;
  TimePoint m_ExpiresAt = GetExpiresAt(HostProviderState::Running);
  std::string m_HostName;
};

}  // namespace KippoCore::AssetBundles
