#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "content/bundles/adaptors/AssetBundleAdaptorError.h"
#include "project/downloads/ContentDownloadItem.h"
#include "project/downloads/DownloadQueue.h"

namespace KippoApp::ContentDownloader {

// Fetches the bundles of playsets before a child asks for them, one playset at a time, and knows which are on
// the device. Without a connection the queue waits, and a download that lost it is the first to go on.
//
// Listeners may call anything here.
class AbstractContentDownloader : public Engine::Component {
 public:
  using Item = Engine::Ref<ContentDownloadItem>;

  static constexpr char NoInternetErrorMessage[] = "Internet is not reachable.";
  static constexpr const char* LostInternetErrorMessage =
      KippoCore::AssetBundles::AssetBundleAdaptorError::NoInternet;
  // Seconds between two looks at the network, while the queue waits for one.
  static constexpr float InternetConnectionCheckDelay = 0.5f;

  // The parents' choice; see InternetReachabilityRequest.
  static bool GetDownloadViaWiFiOnly();
  // There is a network, and the parents allow it.
  static bool IsInternetAvailable();

  // With a message, and the name of the bundle's adaptor type if a bundle failed.
  Engine::Event<ContentDownloadError, const std::string&, const std::string&, ContentDownloadItem&>
      OnDownloaderDownloadError;
  Engine::Event<ContentDownloadItem&> OnDownloaderDownloadCancel, OnDownloaderDownloadStart;
  // Follows every start, and tells whether the playset is there now.
  Engine::Event<ContentDownloadItem&, bool> OnDownloaderDownloadFinish;

  // Made on first use. It lives as long as the downloader.
  ContentDownloadItem& GetContentDownloadItem(Content::ContentInfo& contentInfo);
  std::vector<Item> GetContentDownloadItems(
      const std::vector<Engine::AssetHandle<Content::ContentInfo>>& contentInfo);
  // Those that wait, without the one that is being downloaded.
  const DownloadQueue<Item>& GetDownloadQueue() const { return m_DownloadQueue; }

  // Only for an item whose state is Unknown. Without a connection it fails at once.
  void RequestDownload(ContentDownloadItem& item);
  // Back to Unknown; from Complete only by force.
  void CancelDownload(ContentDownloadItem& item, bool forceReset);
  // Looks whether the playset is on the device, unless the item is busy or has failed. Either way its
  // OnRefreshStateChange follows. Several are looked at in turn.
  void RequestRefresh(ContentDownloadItem& item);
  void RequestRefresh(std::vector<Item> items);
  void CancelRefresh(ContentDownloadItem& item);

  // Puts all items of the queue into a state.
  void NotifyAll(ContentDownloadState state, ContentDownloadError error);
  void NotifyAndDequeueAll(ContentDownloadState state, ContentDownloadError error);

  void OnStart() override;
  void OnDestroy() override;

 protected:
  using Request = std::shared_ptr<AbstractDownloaderRequest>;

  virtual Request CreateRefreshRequest(const std::string& resourceAssetBundleName,
                                       const std::string& sceneAssetBundleName) = 0;
  virtual Request CreateDownloadRequest(const std::string& resourceAssetBundleName,
                                        const std::string& sceneAssetBundleName) = 0;

 private:
  Engine::FrameTask RunQueue();
  Engine::FrameTask WaitForInternet();
  void ReportNoInternet();
  Engine::FrameTask Download(Item item);
  void FinishDownload(ContentDownloadItem& item, const Request& request);
  Engine::FrameTask Refresh(Item item);
  Engine::FrameTask RefreshInTurn(std::vector<Item> items);

  DownloadQueue<Item> m_DownloadQueue;
  std::map<const Content::ContentInfo*, ContentDownloadItem> m_DownloadItemsByContentInfo;
  // Of the queue's present step.
  ContentDownloadError m_LoopError = ContentDownloadError::None;
};

}  // namespace KippoApp::ContentDownloader
