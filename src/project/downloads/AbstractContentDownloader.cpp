/*
 * Works through a queue of playsets with one endless task, started in OnStart, and looks up on
 * request what is already stored. RequestDownload only puts an item in line; RunQueue takes items
 * out one at a time, and Download makes the request, waits for it and hands it to FinishDownload.
 * The outcome travels back through m_LoopError, by which RunQueue goes on, waits for a connection
 * or empties the queue. Refreshes run as tasks of their own, outside the queue, and meet the
 * downloads in the item's state.
 */
#include "project/downloads/AbstractContentDownloader.h"

#include "content/bundles/AssetBundleMap.h"
#include "engine/device/Network.h"
#include "platform/PlatformUtil.h"
#include "project/InternetReachabilityRequest.h"

using namespace Engine;
using KippoApp::Project::InternetReachabilityRequest;
using KippoCore::AssetBundles::AssetBundleMap;

namespace KippoApp::ContentDownloader {

namespace {

using Error = ContentDownloadError;
using State = ContentDownloadState;

// The parents' choice alone picks the error: with Wi-Fi only, a device without any network reports
// NoWifi as well.
Error GetNoInternetError() {
  return AbstractContentDownloader::GetDownloadViaWiFiOnly() ? Error::NoWifi : Error::NoInternet;
}

}  // namespace

bool AbstractContentDownloader::GetDownloadViaWiFiOnly() {
  return InternetReachabilityRequest::GetDownloadViaWiFiOnly();
}

bool AbstractContentDownloader::IsInternetAvailable() {
  NetworkReachability network = Network::GetReachability();
  return network == NetworkReachability::Wifi ||
         (network == NetworkReachability::Carrier && !GetDownloadViaWiFiOnly());
}

ContentDownloadItem& AbstractContentDownloader::GetContentDownloadItem(Content::ContentInfo& contentInfo) {
  // The key is the address of the content. A map never moves its entries, so references to an item
  // stay valid while others are added.
  return m_DownloadItemsByContentInfo.try_emplace(&contentInfo, *this, contentInfo).first->second;
}

std::vector<AbstractContentDownloader::Item> AbstractContentDownloader::GetContentDownloadItems(
    const std::vector<AssetHandle<Content::ContentInfo>>& contentInfo) {
  std::vector<Item> items;
  // Null handles are skipped, so the result can be shorter than the input and its indices need not
  // match.
  for (const auto& content : contentInfo)
    if (content) items.push_back(&GetContentDownloadItem(*content));
  return items;
}

void AbstractContentDownloader::OnStart() {
  DownloadAssetBundleReference::SetCreateAdaptor([](const std::string& name) {
    return AssetBundleMap::GetInstance().CreateAdaptor(name, true,
                                                       &KippoPlatform::PlatformUtil::AppendVersion);
  });
  // Started last, so that the adaptor factory is in place before the queue's first download.
  StartTask(RunQueue());
}

void AbstractContentDownloader::OnDestroy() {
  for (auto& [content, item] : m_DownloadItemsByContentInfo) item.Dispose();
  StopAllTasks();
}

// ---- The queue ----

void AbstractContentDownloader::RequestDownload(ContentDownloadItem& item) {
  // This keeps an item from being queued twice. One that has failed must go back to Unknown
  // through CancelDownload before it can be requested again.
  if (item.m_State != State::Unknown) return;
  if (!IsInternetAvailable()) return item.NotifyDownloadStateChange(State::Error, GetNoInternetError());
  // Queued before the listeners hear of it, so that one who cancels at once finds the item in the
  // queue and removes it.
  m_DownloadQueue.AddLast(&item);
  item.NotifyDownloadStateChange(State::Queued);
}

void AbstractContentDownloader::CancelDownload(ContentDownloadItem& item, bool forceReset) {
  if (item.m_State == State::Complete && !forceReset) return;
  // A running download sees that its request is disposed, and FinishDownload then leaves the state
  // set here alone.
  item.DisposeAndForget(item.m_DownloadRequest);
  m_DownloadQueue.Remove(&item);
  item.NotifyDownloadStateChange(State::Unknown);
  OnDownloaderDownloadCancel.Raise(item);
}

void AbstractContentDownloader::NotifyAll(State state, Error error) {
  for (const Item& item : m_DownloadQueue.ToArray())
    // A listener may have cancelled it meanwhile.
    if (m_DownloadQueue.Contains(item)) item->NotifyDownloadStateChange(state, error);
}

void AbstractContentDownloader::NotifyAndDequeueAll(State state, Error error) {
  // One by one, so that what a listener asks for anew stays in the queue.
  for (const Item& item : m_DownloadQueue.ToArray()) {
    if (!m_DownloadQueue.Contains(item)) continue;
    // Removed before the notification: if the listener requests the item again, the new entry is
    // not taken out by this pass.
    m_DownloadQueue.Remove(item);
    item->NotifyDownloadStateChange(state, error);
  }
}

FrameTask AbstractContentDownloader::RunQueue() {
  while (true) {
    while (m_DownloadQueue.IsEmpty()) co_await NextFrame();
    // A fresh start, so that a missing connection is reported once for this filling of the queue.
    m_LoopError = Error::None;
    co_await StartTask(WaitForInternet());
    while (!m_DownloadQueue.IsEmpty()) {
      const Item item = m_DownloadQueue.RemoveFirst();
      // A cancelled download does not set m_LoopError; without the reset, an earlier error would
      // be acted on again.
      m_LoopError = Error::None;
      co_await StartTask(Download(item));
      if (m_LoopError == Error::RunOutOfDiskSpace) NotifyAndDequeueAll(State::Error, m_LoopError);
      if (m_LoopError != Error::LostInternet && m_LoopError != Error::LostWifi) continue;
      // Whoever heard of the error may have given up.
      if (item->m_State == State::Error) {
        // If A loses its connection while B and C wait, the queue becomes A, B, C again, and A is
        // tried first.
        m_DownloadQueue.AddFirst(item);
        item->NotifyDownloadStateChange(State::Queued);
      }
      co_await StartTask(WaitForInternet());
    }
  }
}

FrameTask AbstractContentDownloader::WaitForInternet() {
  while (!m_DownloadQueue.IsEmpty()) {
    InternetReachabilityRequest internet(this);
    co_await Until(internet);
    if (internet.IsInternetReachable() || m_DownloadQueue.IsEmpty()) co_return;
    // After a lost connection m_LoopError is already set and its listeners have been told, so the
    // wait stays silent. Otherwise the first failed look reports, and later ones do not.
    if (m_LoopError == Error::None) ReportNoInternet();
    co_await Seconds(InternetConnectionCheckDelay);
  }
}

void AbstractContentDownloader::ReportNoInternet() {
  // Held here because listeners may empty the queue during the two notifications, and the event
  // still needs an item.
  const Item first = m_DownloadQueue.GetFirst();
  m_LoopError = GetNoInternetError();
  // The items pass through Error only to tell their listeners, then go back to Queued, since they
  // keep their places.
  NotifyAll(State::Error, m_LoopError);
  NotifyAll(State::Queued, Error::None);
  OnDownloaderDownloadError.Raise(m_LoopError, NoInternetErrorMessage, "",
                                  *(m_DownloadQueue.IsEmpty() ? first : m_DownloadQueue.GetFirst()));
}

// ---- One download ----

FrameTask AbstractContentDownloader::Download(Item item) {
  OnDownloaderDownloadStart.Raise(*item);
  if (item->m_State != State::Queued) {
    // A listener has cancelled it.
    OnDownloaderDownloadFinish.Raise(*item, false);
    co_return;
  }
  const Content::ContentInfo& content = *item->m_ContentInfo;
  item->DisposeAndForget(item->m_DownloadRequest);
  // Else the download would only repeat what they found long ago.
  item->ReleaseAssetBundles();
  const Request request =
      CreateDownloadRequest(content.GetResourceAssetBundleName(), content.GetSceneAssetBundleName());
  // Stored before the state changes, so that a listener who cancels on Downloading reaches this
  // request.
  item->m_DownloadRequest = request;
  item->NotifyDownloadStateChange(State::Downloading);
  co_await request->GetTask();
  FinishDownload(*item, request);
}

void AbstractContentDownloader::FinishDownload(ContentDownloadItem& item, const Request& request) {
  // Cancelled: the state has been dealt with, and only the Finish that answers the Start is still
  // due.
  if (request->IsDisposed()) return OnDownloaderDownloadFinish.Raise(item, false);
  const Error error = request->GetDownloadError();
  if (error == Error::None && request->GetResourceAssetBundle() && request->GetSceneAssetBundle())
    item.RetainAssetBundles();
  item.DisposeAndForget(item.m_DownloadRequest);
  m_LoopError = error;
  item.NotifyDownloadStateChange(error == Error::None ? State::Complete : State::Error, error);
  if (error != Error::None)
    OnDownloaderDownloadError.Raise(error, request->GetDownloadErrorMessage(),
                                    request->GetDownloadErrorAdaptorType(), item);
  OnDownloaderDownloadFinish.Raise(item, error == Error::None);
}

// ---- What is on the device ----

void AbstractContentDownloader::RequestRefresh(ContentDownloadItem& item) { StartTask(Refresh(&item)); }
void AbstractContentDownloader::RequestRefresh(std::vector<Item> items) {
  StartTask(RefreshInTurn(std::move(items)));
}

void AbstractContentDownloader::CancelRefresh(ContentDownloadItem& item) {
  item.DisposeAndForget(item.m_RefreshRequest);
  // Set directly, so a cancelled refresh raises no state change here.
  if (item.m_State == State::Refreshing) item.m_State = State::Unknown;
}

// The list is taken by value, because the task goes on after the caller's vector may be gone.
FrameTask AbstractContentDownloader::RefreshInTurn(std::vector<Item> items) {
  for (const Item& item : items) co_await StartTask(Refresh(item));
}

FrameTask AbstractContentDownloader::Refresh(Item item) {
  if (item->m_State != State::Unknown && item->m_State != State::Complete) {
    item->NotifyRefreshStateChange();
    co_return;
  }
  const Content::ContentInfo& content = *item->m_ContentInfo;
  item->DisposeAndForget(item->m_RefreshRequest);
  const Request request =
      CreateRefreshRequest(content.GetResourceAssetBundleName(), content.GetSceneAssetBundleName());
  item->m_RefreshRequest = request;
  item->NotifyDownloadStateChange(State::Refreshing);
  co_await request->GetTask();
  if (request->IsDisposed()) co_return;
  // Else it was cancelled, and may be downloading by now.
  if (item->m_State == State::Refreshing) {
    item->m_State = request->GetDownloadState();
    if (item->m_State == State::Complete)
      item->RetainAssetBundles();
    else
      item->ReleaseAssetBundles();
  }
  item->DisposeAndForget(item->m_RefreshRequest);
  item->NotifyRefreshStateChange();
}

}  // namespace KippoApp::ContentDownloader
