#pragma once

#include "biz/attribution/IAppsFlyerSdk.h"

namespace KippoBiz {

// The adapter through which the AppsFlyerWrapper starts the SDK.
class IAppsFlyerPlatform {
 public:
  virtual ~IAppsFlyerPlatform() = default;
  virtual void Initialize(std::string_view apiKey, std::string_view appId, AppsFlyerListener& listener) = 0;
  // Anonymous tracking, as the law asks of apps for children.
  virtual void EnableCoppaCompliance() = 0;
  virtual void DisableCoppaCompliance() = 0;
};

class AppsFlyerAndroidPlatform final : public virtual IAppsFlyerPlatform {
 public:
  explicit AppsFlyerAndroidPlatform(std::shared_ptr<IAppsFlyerSdk> sdk) : m_Sdk(std::move(sdk)) {}

  void Initialize(std::string_view apiKey, std::string_view appId, AppsFlyerListener& listener) override;
  void EnableCoppaCompliance() override { m_Sdk->anonymizeUser(true); }
  void DisableCoppaCompliance() override { m_Sdk->anonymizeUser(false); }

 private:
  std::shared_ptr<IAppsFlyerSdk> m_Sdk;
};

// Answers after a second, with an organic install.
class AppsFlyerMockPlatform final : public virtual IAppsFlyerPlatform {
 public:
  void Initialize(std::string_view apiKey, std::string_view appId, AppsFlyerListener& listener) override;
  void EnableCoppaCompliance() override {}
  void DisableCoppaCompliance() override {}
};

}  // namespace KippoBiz
