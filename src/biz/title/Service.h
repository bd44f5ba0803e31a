#pragma once

#include <optional>

#include "biz/title/LoadingComponent.h"
#include "biz/title/ServiceData.h"
#include "engine/core/PerWorld.h"
#include "engine/net/WebRequest.h"

namespace KippoBiz {

using ServiceState = LoadState;

// The client of the cross-promotion service. A load asks for the list of the maker's apps, then describes the
// device and gets the promotion to show.
class Service final : public LoadingComponent {
 public:
  // Gets what the app itself wants to tell the service. The load waits until it calls back.
  using FetchAppData = Engine::Callback<void(Engine::Callback<void(Engine::Json)>)>;
  // There can only be one: a second is refused. Null takes it away.
  static void SetFetchAppDataDelegate(FetchAppData fetch);
  // Reported in place of the maker's name, unless it is empty.
  inline static Engine::PerWorld<std::string> CompanyName{""};

  // As the ServiceOptions say. Empty when the service is disabled, or has no host.
  static std::string GetConfigUrl();
  static std::string GetPromoUrl();
  // Posts the values of a form, by their names. An address of a file is only read.
  static Engine::WebRequest CreateWebRequest(std::string url, const Engine::WebHeaders& form);

  // None until they have come.
  const std::optional<ServiceConfigData>& GetConfigData() const { return m_ConfigData; }
  const std::optional<ServicePromoData>& GetPromoData() const { return m_PromoData; }
  // The real time at which the load was complete; else 0.
  float GetTimestamp() const { return m_Timestamp; }

  void Clear() override;

 private:
  Engine::FrameTask LoadAsync() override;
  Engine::Json DescribeDevice(const Engine::Json& appData) const;
  // These fail the load when they answer false.
  bool ReadConfig(const Engine::WebRequest& request);
  bool ReadPromo(const Engine::WebRequest& request);
  template <class Data>
  bool Parse(const std::string& json, std::string_view error, std::optional<Data>& data);

  std::optional<ServiceConfigData> m_ConfigData;
  std::optional<ServicePromoData> m_PromoData;
  float m_Timestamp = 0;
};

}  // namespace KippoBiz
