#pragma once

#include <string>

#include "engine/scene/Component.h"

namespace StandaloneProject {

// What the build service needs to know. It belongs on a settings template; the app itself does not read it.
class TeamCityBuildOptions final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  const std::string& GetAppCenterName() const { return m_AppCenterName; }
  const std::string& GetProvisioningProfileName() const { return m_ProvisioningProfileName; }

 private:
  std::string m_AppCenterName, m_ProvisioningProfileName;
};

}  // namespace StandaloneProject
