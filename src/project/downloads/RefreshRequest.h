#pragma once

#include <string>
#include <vector>

#include "project/downloads/AbstractDownloaderRequest.h"

namespace KippoApp::ContentDownloader {

// Finds out whether both bundles of a playset are on the device: its state is then Complete, else Unknown.
class RefreshRequest final : public AbstractDownloaderRequest {
 public:
  RefreshRequest(Engine::Component* host, const std::string& resourceAssetBundleName,
                 const std::string& sceneAssetBundleName);

 private:
  Engine::FrameTask Refresh(Engine::Ref<Engine::Component> host, std::vector<std::string> bundles);
};

}  // namespace KippoApp::ContentDownloader
