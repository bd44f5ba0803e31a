#pragma once

#include <map>
#include <string>

#include "project/ProjectInfo.h"

// The entries of the app's page in the system settings of iOS. Nothing reads them while the app runs.
namespace KippoApp::Content {

// By language: "en" -> "Settings".
using Titles = std::map<std::string, std::string>;

struct iOSSettingsGroupConfig {
  int Priority = 0;
  std::string TitleKey;
  Titles TitleLocalization;
  bool operator==(const iOSSettingsGroupConfig&) const = default;
};

struct iOSToggleSwitchConfig {
  bool DefaultValue = false;
  std::string TitleKey;
  Titles TitleLocalization;
  bool operator==(const iOSToggleSwitchConfig&) const = default;
};

struct iOSMultiValueConfig {
  std::string TitleKey;
  Titles TitleLocalization;
  // For each value what it is called.
  std::map<std::string, Titles> Values;
  bool operator==(const iOSMultiValueConfig&) const = default;
};

// An entry that is described by a function, which is asked when somebody first wants to know.
template <class T>
class iOSSettingsAttribute {
 public:
  explicit iOSSettingsAttribute(T (*getConfig)()) : m_GetConfig(getConfig) {}

  const T& GetConfig() {
    if (m_Config == T()) m_Config = m_GetConfig();
    return m_Config;
  }

 private:
  T (*m_GetConfig)();
  T m_Config;
};
using iOSSettingsGroupAttribute = iOSSettingsAttribute<iOSSettingsGroupConfig>;
using iOSToggleSwitchAttribute = iOSSettingsAttribute<iOSToggleSwitchConfig>;
using iOSMultiValueAttribute = iOSSettingsAttribute<iOSMultiValueConfig>;

// Entries for an app with several playsets, and for one with a single playset.
struct iOSCompositeOnlyAttribute {
  static bool IsZimbleProject() {
    const Project::ProjectInfo* project = Project::ProjectInfo::GetInstance();
    return project && project->IsCompositeProject();
  }
};
struct iOSStandaloneOnlyAttribute {
  static bool IsZimbleProject() {
    const Project::ProjectInfo* project = Project::ProjectInfo::GetInstance();
    return project && project->IsStandaloneProject();
  }
};

// The entries of the app itself.
struct iOSSettingsGroupGeneral {
  static constexpr char kippoNewsKey[] = "kippoNews";
  static constexpr char forParentsKey[] = "forParents";

  static iOSSettingsGroupConfig GetiOSSettingsGroupConfig();
  static iOSToggleSwitchConfig GetiOSToggleSwitchConfig_KippoNews();
  static iOSToggleSwitchConfig GetiOSToggleSwitchConfig_ForParents();
};

}  // namespace KippoApp::Content
