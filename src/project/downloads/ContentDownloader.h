#pragma once

#include "engine/scene/Singleton.h"
#include "project/downloads/AbstractContentDownloader.h"

namespace KippoApp::ContentDownloader {

// The app's downloader. It fetches into the cache, where the project navigator finds the bundles later.
class ContentDownloader final
    : public Engine::PersistentSingleton<ContentDownloader, AbstractContentDownloader> {
 public:
  // Five seconds from now, finds out which playsets are on the device. It runs by itself when the app starts.
  static void RefreshAllContent();

 private:
  Request CreateRefreshRequest(const std::string& resourceAssetBundleName,
                               const std::string& sceneAssetBundleName) override;
  Request CreateDownloadRequest(const std::string& resourceAssetBundleName,
                                const std::string& sceneAssetBundleName) override;
  Engine::FrameTask RefreshAllContentLater();
};

}  // namespace KippoApp::ContentDownloader
