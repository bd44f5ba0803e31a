/*
 * Downloads a playset's two bundles in turn and sorts a failure into a ContentDownloadError. The
 * constructor starts Download, which for each bundle calls Fetch, waits, and lets CheckFetched
 * judge the result. The scenes are begun only when the resources have come without an error. Each
 * way out of Download leads through Complete, directly or by way of Fail.
 */
#include "project/downloads/DownloadRequest.h"

#include "content/NameOf.h"
#include "content/bundles/AssetBundleMap.h"
#include "content/bundles/adaptors/LowDiskSpaceAssetBundleAdaptor.h"
#include "engine/core/Log.h"
#include "project/DebugContext.h"
#include "project/downloads/AbstractContentDownloader.h"

using namespace Engine;
using KippoCore::NameOf;
using namespace KippoCore::AssetBundles;

namespace KippoApp::ContentDownloader {

namespace {

ContentDownloadError GetErrorKind(const std::string& text) {
  using Downloader = AbstractContentDownloader;
  if (text == LowDiskSpaceAssetBundleAdaptor::LowDiskSpaceError)
    return ContentDownloadError::RunOutOfDiskSpace;
  // The message for lost internet counts even if the connection is back by now. With another text
  // the connection decides: if there is one the error is unknown, if not it counts as lost, to
  // WiFi or internet depending on the setting.
  if (text != Downloader::LostInternetErrorMessage && Downloader::IsInternetAvailable())
    return ContentDownloadError::UnknownError;
  return Downloader::GetDownloadViaWiFiOnly() ? ContentDownloadError::LostWifi
                                              : ContentDownloadError::LostInternet;
}

}  // namespace

DownloadRequest::DownloadRequest(Component* host, const std::string& resourceAssetBundleName,
                                 const std::string& sceneAssetBundleName) {
  Start(host, Download(resourceAssetBundleName, sceneAssetBundleName));
}

// Takes the names by value, because the coroutine goes on after the constructor's references may
// be gone.
FrameTask DownloadRequest::Download(std::string resources, std::string scenes) {
  if (resources.empty() || scenes.empty()) {
    Fail("", "The content does not name both its bundles.", ContentDownloadError::UnknownError);
    co_return;
  }
  Fetch(resources, 0, m_ResourceAssetBundle);
  co_await Until(*m_ResourceAssetBundle);
  if (!CheckFetched(resources, *m_ResourceAssetBundle)) co_return;
  Fetch(scenes, 1, m_SceneAssetBundle);
  co_await Until(*m_SceneAssetBundle);
  if (CheckFetched(scenes, *m_SceneAssetBundle)) Complete();
}

void DownloadRequest::Fetch(const std::string& bundle, int step, BundleHold& reference) {
  Log::Message(DebugContext::GetKippoApp(),
               "ContentDownloader-> Finding or creating reference to asset bundle: {0}", bundle);
  reference = DownloadAssetBundleReference::FindOrCreateReference(bundle);
  // The reference may be shared with others of the same name, so the request takes a hold of its
  // own. Neither success nor failure gives it back; Dispose does.
  reference->Retain();
  // Replaces the report of the bundle before: index 0 of 2 for the resources, 1 of 2 for the
  // scenes.
  m_ProgressReport = {.Count = 2,
                      .Index = step,
                      .Item = std::make_unique<Project::LoadAssetBundleProgressReportItem>(reference)};
}

bool DownloadRequest::CheckFetched(const std::string& bundle, const DownloadAssetBundleReference& reference) {
  Log::Message(DebugContext::GetKippoApp(),
               "ContentDownloader-> Completed finding or creating reference to asset bundle: {0}", bundle);
  const std::string& message = reference.GetError();
  if (!message.empty()) Fail(bundle, message, GetErrorKind(message));
  return message.empty();
}

void DownloadRequest::Fail(const std::string& bundle, const std::string& message,
                           ContentDownloadError error) {
  Log::Error(DebugContext::GetKippoApp(), "{0}", message);
  // Complete comes last, since whoever waits may read the error as soon as the request is done.
  m_DownloadError = error;
  m_DownloadErrorAdaptorType = NameOf(AssetBundleMap::GetInstance().GetAdaptorType(bundle));
  m_DownloadErrorMessage = message;
  Complete();
}

}  // namespace KippoApp::ContentDownloader
