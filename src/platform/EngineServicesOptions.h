#pragma once

#include <string>
#include <string_view>

#include "engine/assets/AssetHandle.h"

namespace KippoPlatform {

// By which the online services for the engine know the app. Checks leave their error empty when they pass.
class EngineServicesOptions final : public Engine::Asset {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // Those of this build's ProductInfo, or null.
  static EngineServicesOptions* GetCurrent();
  // Whether they are there and valid. Logs what it finds.
  static bool Validate();
  static bool IsValidProjectId(std::string_view id, std::string& error);
  static bool IsValidProjectName(std::string_view name, std::string& error);

  const std::string& GetProjectId() const { return m_ProjectId; }
  const std::string& GetProjectName() const { return m_ProjectName; }
  bool IsValid(std::string& error) const;

 private:
  std::string m_ProjectId, m_ProjectName;
};

}  // namespace KippoPlatform
