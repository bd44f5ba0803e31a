#pragma once

#include <string>

#include "project/downloads/AbstractDownloaderRequest.h"

namespace KippoApp::ContentDownloader {

// Fetches the two bundles of a playset, one after the other, without opening them.
class DownloadRequest final : public AbstractDownloaderRequest {
 public:
  DownloadRequest(Engine::Component* host, const std::string& resourceAssetBundleName,
                  const std::string& sceneAssetBundleName);

 private:
  Engine::FrameTask Download(std::string resources, std::string scenes);
  void Fetch(const std::string& bundle, int step, BundleHold& reference);
  // Whether the bundle is there. If not, the request has failed.
  bool CheckFetched(const std::string& bundle, const DownloadAssetBundleReference& reference);
  void Fail(const std::string& bundle, const std::string& message, ContentDownloadError error);
};

}  // namespace KippoApp::ContentDownloader
