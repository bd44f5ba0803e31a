#pragma once

#include "engine/scene/Singleton.h"
#include "project/downloads/AbstractContentDownloader.h"

namespace KippoApp::ContentDownloader {

// Only pretends: for working on a screen that shows downloads. It never finds a playset on the device.
class MockContentDownloader final
    : public Engine::PersistentSingleton<MockContentDownloader, AbstractContentDownloader> {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // Every download ends with it at once, unless it is None.
  ContentDownloadError MockError = ContentDownloadError::None;
  // The seconds that a refresh takes, and a download.
  float MockQueuedTime = 2, MockDownloadTime = 2;
  // For such a screen to ask.
  bool UseMockDownloader = false;

 private:
  Request CreateRefreshRequest(const std::string& resourceAssetBundleName,
                               const std::string& sceneAssetBundleName) override;
  Request CreateDownloadRequest(const std::string& resourceAssetBundleName,
                                const std::string& sceneAssetBundleName) override;
};

}  // namespace KippoApp::ContentDownloader
