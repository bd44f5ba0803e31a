#pragma once

#include <memory>
#include <string>

#include "engine/assets/AssetHandle.h"
#include "engine/core/Event.h"
#include "project/downloads/AbstractDownloaderRequest.h"
#include "project/settings/ContentInfo.h"

namespace KippoApp::ContentDownloader {

class AbstractContentDownloader;

// Whether one playset is on the device, and the way to get it there:
//
//   ContentDownloadItem& item = ContentDownloader::GetInstance()->GetContentDownloadItem(playset);
//   item.OnDownloadStateChange.Add<&Tile::Show>(*this);
//   item.RequestDownload("tile");
class ContentDownloadItem final : public Engine::Referable {
 public:
  using ContentDownloadItemCallback = Engine::Event<ContentDownloadItem&>;

  // Use GetContentDownloadItem.
  ContentDownloadItem(AbstractContentDownloader& contentDownloader, Content::ContentInfo& contentInfo);

  // A refresh has its answer, whether that is news or not.
  ContentDownloadItemCallback OnRefreshStateChange;
  // State or error have changed, other than by the end of a refresh.
  ContentDownloadItemCallback OnDownloadStateChange;

  AbstractContentDownloader* GetContentDownloader() const { return m_ContentDownloader.Get(); }
  Content::ContentInfo* GetContentInfo() const { return m_ContentInfo.Get(); }
  // Who asked for the download, in their own words.
  const std::string& GetDownloadContext() const { return m_DownloadContext; }
  ContentDownloadState GetState() const { return m_State; }
  ContentDownloadError GetError() const { return m_Error; }
  // From 0 to 1.
  float GetDownloadProgress() const;

  // See AbstractContentDownloader.
  void RequestDownload(std::string downloadContext);
  void CancelDownload(bool forceReset);
  // Looks only the first time; from then on it tells what it knows.
  void RequestRefresh();
  void CancelRefresh();

  // Stops its requests and lets go of its bundles.
  void Dispose();
  void ReleaseAssetBundles();

 private:
  friend class AbstractContentDownloader;
  using Request = std::shared_ptr<AbstractDownloaderRequest>;

  static void DisposeAndForget(Request& request);
  // Holds those of its two bundles that it does not hold yet.
  void RetainAssetBundles();
  void NotifyDownloadStateChange(ContentDownloadState state,
                                 ContentDownloadError error = ContentDownloadError::None);
  void NotifyRefreshStateChange();
  void LogState(const char* format) const;

  std::string m_DownloadContext;
  Engine::Ref<AbstractContentDownloader> m_ContentDownloader;
  Engine::AssetHandle<Content::ContentInfo> m_ContentInfo;
  ContentDownloadState m_State = ContentDownloadState::Unknown;
  ContentDownloadError m_Error = ContentDownloadError::None;
  Request m_RefreshRequest, m_DownloadRequest;
  DownloadAssetBundleReference::Pointer m_ResourceAssetBundle, m_SceneAssetBundle;
  bool m_IsRefreshed = false;
};

}  // namespace KippoApp::ContentDownloader
