#pragma once

#include <string>
#include <string_view>

#include "engine/scene/Component.h"
#include "platform/EngineServicesOptions.h"

namespace KippoPlatform {

// The names and the version of the app on one platform. It belongs on a settings template; see PlatformUtil.
class ProductInfo : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // Never below 0.
  static int CheckBuild(int input) { return std::max(input, 0); }
  // "2.5.1" gives "2.5". All but two to four numbers with dots between them gives "1.0".
  static std::string CheckVersion(std::string_view input);

  const std::string& GetDisplayName() const { return m_DisplayName; }
  void SetDisplayName(std::string text) { m_DisplayName = std::move(text); }
  const std::string& GetAnalyticsName() const { return m_AnalyticsName; }
  void SetAnalyticsName(std::string text) { m_AnalyticsName = std::move(text); }
  const std::string& GetAppCode() const { return m_AppCode; }
  void SetAppCode(std::string text) { m_AppCode = std::move(text); }
  const std::string& GetIdentifier() const { return m_Identifier; }
  void SetIdentifier(std::string text) { m_Identifier = std::move(text); }
  const std::string& GetVersion() const { return m_Version; }
  void SetVersion(std::string text) { m_Version = std::move(text); }
  int GetBuild() const { return m_Build; }
  void SetBuild(int build) { m_Build = build; }
  // May be null.
  EngineServicesOptions* GetEngineServicesOptions() const { return m_EngineServicesOptions.Get(); }

 private:
  std::string m_DisplayName, m_AnalyticsName, m_AppCode, m_Identifier, m_Version;
  int m_Build = 0;
  Engine::AssetHandle<EngineServicesOptions> m_EngineServicesOptions;
};

}  // namespace KippoPlatform
