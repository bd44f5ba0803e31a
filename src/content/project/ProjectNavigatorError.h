#pragma once

namespace KippoApp::Project {

// Why a playset did not open.
enum class ProjectNavigatorError {
  None = 0,
  OdrLoadingCancelled = 1,
  OdrErrorNoWiFi = 2,
  OdrErrorNoInternet = 3,
  OdrErrorUnknown = 4,
  LowDiskSpace = 5
};

}  // namespace KippoApp::Project
