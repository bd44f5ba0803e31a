/*
 * Names the reasons that can keep a playset closed, and pairs every value with its spelling in a
 * specialization of the engine's EnumNames.
 */
#pragma once

#include "engine/core/Fields.h"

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

template <>
struct Engine::EnumNames<KippoApp::Project::ProjectNavigatorError> {
  using Error = KippoApp::Project::ProjectNavigatorError;
  // A value added to the enum needs a pair here too; nothing ties the two lists together.
  static constexpr std::pair<std::string_view, Error> Values[] = {
      {"None", Error::None},
      {"OdrLoadingCancelled", Error::OdrLoadingCancelled},
      {"OdrErrorNoWiFi", Error::OdrErrorNoWiFi},
      {"OdrErrorNoInternet", Error::OdrErrorNoInternet},
      {"OdrErrorUnknown", Error::OdrErrorUnknown},
      {"LowDiskSpace", Error::LowDiskSpace}};
};
