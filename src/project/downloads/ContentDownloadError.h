/*
 * Names the ways in which a download can end badly and gives each a text for two uses.
 * ToAnalyticsError folds several errors into one name, while the EnumNames table keeps one name
 * for each value. DownloadRequest picks the value, and ContentDownloadItem writes its name to the
 * log.
 */
#pragma once

#include <cstdint>
#include <string_view>

#include "engine/core/Fields.h"

namespace KippoApp::ContentDownloader {

enum class ContentDownloadError : int32_t {
  None = 0,
  InsufficientDiskSpace = 1,
  RunOutOfDiskSpace = 2,
  // Before a download began.
  NoInternet = 3,
  NoWifi = 4,
  // In the middle of one.
  LostInternet = 5,
  LostWifi = 6,
  UnknownError = 7,
};

namespace ContentDownloadErrorExtensions {

// What analytics call it: the name of the project navigator's error that comes closest.
constexpr std::string_view ToAnalyticsError(ContentDownloadError error) {
  using enum ContentDownloadError;
  // Before and during a download count as the same here: NoWifi and LostWifi both give
  // OdrErrorNoWiFi. The default also takes UnknownError.
  switch (error) {
    case None:
      return "None";
    case InsufficientDiskSpace:
    case RunOutOfDiskSpace:
      return "LowDiskSpace";
    case NoInternet:
    case LostInternet:
      return "OdrErrorNoInternet";
    case NoWifi:
    case LostWifi:
      return "OdrErrorNoWiFi";
    default:
      return "OdrErrorUnknown";
  }
}

}  // namespace ContentDownloadErrorExtensions

}  // namespace KippoApp::ContentDownloader

template <>
struct Engine::EnumNames<KippoApp::ContentDownloader::ContentDownloadError> {
  using Type = KippoApp::ContentDownloader::ContentDownloadError;
  // A new error needs a row here too, since nothing ties this table to the enum.
  static constexpr std::pair<std::string_view, Type> Values[] = {
      {"None", Type::None},
      {"InsufficientDiskSpace", Type::InsufficientDiskSpace},
      {"RunOutOfDiskSpace", Type::RunOutOfDiskSpace},
      {"NoInternet", Type::NoInternet},
      {"NoWifi", Type::NoWifi},
      {"LostInternet", Type::LostInternet},
      {"LostWifi", Type::LostWifi},
      {"UnknownError", Type::UnknownError}};
};
