/*
 * Runs a request's work as a task on its host and brings it to one of two ends: the work calls
 * Complete itself, or Dispose stops the task first.
 */
#include "project/downloads/AbstractDownloaderRequest.h"

#include "engine/core/Log.h"
#include "project/DebugContext.h"

using namespace Engine;

namespace KippoApp::ContentDownloader {

void AbstractDownloaderRequest::Start(Component* host, FrameTask work) {
  if (!host) {
    Log::Error(DebugContext::GetKippoApp(),
               "ContentDownloader-> No host component was passed to the request.");
    return Complete();
  }
  m_Host = host;
  m_Task = host->StartTask(std::move(work));
}

void AbstractDownloaderRequest::Complete() {
  m_ProgressReport.Reset();
  m_IsDone = true;
}

void AbstractDownloaderRequest::Dispose() {
  // A finished request keeps its result. One cut short is set back to Unknown and None, so no
  // half-made answer is left to read.
  if (!m_IsDone) {
    m_DownloadState = ContentDownloadState::Unknown;
    m_DownloadError = ContentDownloadError::None;
    if (m_Host) m_Host->StopTask(m_Task);
    Complete();
  }
  DownloadAssetBundleReference::ReleaseAndForget(m_ResourceAssetBundle);
  DownloadAssetBundleReference::ReleaseAndForget(m_SceneAssetBundle);
  m_IsDisposed = true;
}

}  // namespace KippoApp::ContentDownloader
