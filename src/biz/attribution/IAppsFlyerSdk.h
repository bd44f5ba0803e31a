#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "engine/core/Json.h"
#include "engine/core/PerWorld.h"

namespace KippoBiz {

class AppsFlyerListener;

// What the app asks of the attribution SDK, which answers through the listener on the main thread. Parameters
// are JSON objects of texts.
class IAppsFlyerSdk {
 public:
  // Null on this machine, which has no such SDK: the mock adapters are used then.
  inline static Engine::PerWorld<std::shared_ptr<IAppsFlyerSdk>> Installed{nullptr};

  virtual ~IAppsFlyerSdk() = default;
  virtual void initSDK(std::string_view devKey, std::string_view appId, AppsFlyerListener& listener) = 0;
  virtual void startSDK() = 0;
  virtual void anonymizeUser(bool isAnonymous) = 0;
  virtual std::string getSdkVersion() = 0;
  virtual void sendEvent(std::string_view name, const Engine::Json& parameters) = 0;
  virtual void AFLog(std::string_view method, std::string_view text) = 0;
  virtual void setAppInviteOneLinkID(std::string_view oneLinkId) = 0;
  virtual void generateUserInviteLink(const Engine::Json& parameters, AppsFlyerListener& listener) = 0;
};

}  // namespace KippoBiz
