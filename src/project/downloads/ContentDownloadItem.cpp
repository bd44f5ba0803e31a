/*
 * Keeps what is known about one playset's download and tells listeners when that changes. Requests
 * and cancellations are passed on to the downloader, which as a friend of the class can reach the
 * request fields and the Notify methods. Those methods store the news before they raise an event,
 * so a listener can read it from the item.
 */
#include "project/downloads/ContentDownloadItem.h"

#include "content/NameOf.h"
#include "project/DebugContext.h"
#include "project/downloads/AbstractContentDownloader.h"

using namespace Engine;
using KippoCore::NameOf;

namespace KippoApp::ContentDownloader {

ContentDownloadItem::ContentDownloadItem(AbstractContentDownloader& contentDownloader,
                                         Content::ContentInfo& contentInfo)
    : m_ContentDownloader(&contentDownloader), m_ContentInfo(&contentInfo) {}

float ContentDownloadItem::GetDownloadProgress() const {
  // While there is a request its report counts, whatever the state. Without one there are just two
  // answers: 1 for Complete and 0 for the rest, Error included.
  if (m_DownloadRequest) return m_DownloadRequest->GetProgressReport().GetTotalProgress();
  return m_State == ContentDownloadState::Complete ? 1 : 0;
}

void ContentDownloadItem::RequestDownload(std::string downloadContext) {
  m_DownloadContext = std::move(downloadContext);
  if (m_ContentDownloader) m_ContentDownloader->RequestDownload(*this);
}

void ContentDownloadItem::CancelDownload(bool forceReset) {
  if (m_ContentDownloader) m_ContentDownloader->CancelDownload(*this, forceReset);
}

void ContentDownloadItem::RequestRefresh() {
  // Once there is an answer, the event is raised within this very call, so a listener has to be
  // added before it.
  if (m_IsRefreshed)
    NotifyRefreshStateChange();
  else if (m_ContentDownloader)
    m_ContentDownloader->RequestRefresh(*this);
}

void ContentDownloadItem::CancelRefresh() {
  if (m_ContentDownloader) m_ContentDownloader->CancelRefresh(*this);
}

void ContentDownloadItem::Dispose() {
  DisposeAndForget(m_RefreshRequest);
  DisposeAndForget(m_DownloadRequest);
  ReleaseAssetBundles();
}

void ContentDownloadItem::DisposeAndForget(Request& request) {
  // Empties the field before Dispose runs, so that whatever Dispose sets off finds no request
  // here. The local pointer keeps the request alive until the call is over.
  if (Request held = std::exchange(request, nullptr)) held->Dispose();
}

void ContentDownloadItem::RetainAssetBundles() {
  auto retain = [](DownloadAssetBundleReference::Pointer& reference, const std::string& name) {
    // One retain for each field, however often this is called, because ReleaseAssetBundles gives
    // back just one.
    if (reference) return;
    reference = DownloadAssetBundleReference::FindOrCreateReference(name);
    reference->Retain();
  };
  retain(m_ResourceAssetBundle, m_ContentInfo->GetResourceAssetBundleName());
  retain(m_SceneAssetBundle, m_ContentInfo->GetSceneAssetBundleName());
}

void ContentDownloadItem::ReleaseAssetBundles() {
  DownloadAssetBundleReference::ReleaseAndForget(m_ResourceAssetBundle);
  DownloadAssetBundleReference::ReleaseAndForget(m_SceneAssetBundle);
}

void ContentDownloadItem::NotifyDownloadStateChange(ContentDownloadState state, ContentDownloadError error) {
  // The same pair again is no news. Error with LostWifi after Error with NoWifi is, as one half
  // differs.
  if (state == m_State && error == m_Error) return;
  m_State = state;
  m_Error = error;
  LogState("ContentDownloader->State changed for {0} : State = {1}, Error = {2}");
  OnDownloadStateChange.Raise(*this);
}

void ContentDownloadItem::NotifyRefreshStateChange() {
  m_IsRefreshed = true;
  LogState("ContentDownloader->State Refreshed for {0} : State = {1}, Error = {2}");
  OnRefreshStateChange.Raise(*this);
}

void ContentDownloadItem::LogState(const char* format) const {
  Log::Message(DebugContext::GetKippoApp(), format,
               m_ContentInfo ? m_ContentInfo->GetSubmoduleName() : "Unknown", NameOf(m_State),
               NameOf(m_Error));
}

}  // namespace KippoApp::ContentDownloader
