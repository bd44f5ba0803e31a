#pragma once

#include <cstdint>

#include "engine/core/Fields.h"

namespace KippoApp::ContentDownloader {

enum class ContentDownloadState : int32_t {
  // Not on the device, or nobody has looked yet.
  Unknown = 0,
  // Somebody is looking.
  Refreshing = 1,
  Queued = 2,
  Downloading = 3,
  Complete = 4,
  // Until the download is cancelled.
  Error = 5,
};

}  // namespace KippoApp::ContentDownloader

template <>
struct Engine::EnumNames<KippoApp::ContentDownloader::ContentDownloadState> {
  using Type = KippoApp::ContentDownloader::ContentDownloadState;
  static constexpr std::pair<std::string_view, Type> Values[] = {
      {"Unknown", Type::Unknown},         {"Refreshing", Type::Refreshing}, {"Queued", Type::Queued},
      {"Downloading", Type::Downloading}, {"Complete", Type::Complete},     {"Error", Type::Error}};
};
