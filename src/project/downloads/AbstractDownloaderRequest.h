#pragma once

#include <string>

#include "engine/scene/Component.h"
#include "project/ProgressReport.h"
#include "project/downloads/ContentDownloadError.h"
#include "project/downloads/ContentDownloadState.h"
#include "project/downloads/DownloadAssetBundleReference.h"

namespace KippoApp::ContentDownloader {

// One piece of the downloader's work on a playset: a task that starts at once. Wait for it with Until.
class AbstractDownloaderRequest : public Engine::Awaitable {
 public:
  using BundleHold = DownloadAssetBundleReference::Pointer;

  bool IsDone() final { return m_IsDone; }
  bool IsDisposed() const { return m_IsDisposed; }
  // Who waits for this task goes on in the very frame in which the request is done.
  Engine::TaskHandle GetTask() const { return m_Task; }
  const Project::ProgressReport& GetProgressReport() const { return m_ProgressReport; }

  // What a refresh has found.
  ContentDownloadState GetDownloadState() const { return m_DownloadState; }
  // What became of a download. With an error come the bundle's own error, and the name of its adaptor type.
  ContentDownloadError GetDownloadError() const { return m_DownloadError; }
  const std::string& GetDownloadErrorMessage() const { return m_DownloadErrorMessage; }
  const std::string& GetDownloadErrorAdaptorType() const { return m_DownloadErrorAdaptorType; }
  // Null until it has begun to fetch them.
  const BundleHold& GetResourceAssetBundle() const { return m_ResourceAssetBundle; }
  const BundleHold& GetSceneAssetBundle() const { return m_SceneAssetBundle; }

  // Stops the work and lets go of the bundles. One that is on its way still arrives in the cache.
  void Dispose();

 protected:
  // Without a host it is done at once.
  void Start(Engine::Component* host, Engine::FrameTask work);
  // The work ends with it.
  void Complete();

  ContentDownloadState m_DownloadState = ContentDownloadState::Unknown;
  ContentDownloadError m_DownloadError = ContentDownloadError::None;
  std::string m_DownloadErrorMessage, m_DownloadErrorAdaptorType;
  BundleHold m_ResourceAssetBundle, m_SceneAssetBundle;
  Project::ProgressReport m_ProgressReport;

 private:
  Engine::Ref<Engine::Component> m_Host;
  Engine::TaskHandle m_Task;
  bool m_IsDone = false, m_IsDisposed = false;
};

}  // namespace KippoApp::ContentDownloader
