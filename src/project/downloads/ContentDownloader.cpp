/*
 * Gives the downloader requests that do real work, and looks once after the first scene for the
 * playsets that are on the device. The load hook calls RefreshAllContent, which starts a task on
 * the singleton; after its delay the task hands the items of the project's content to
 * RequestRefresh.
 */
#include "project/downloads/ContentDownloader.h"

#include "engine/frame/LoadHook.h"
#include "project/ProjectInfo.h"
#include "project/downloads/DownloadRequest.h"
#include "project/downloads/RefreshRequest.h"

using namespace Engine;

namespace KippoApp::ContentDownloader {

namespace {

// The intro has better things to do.
constexpr float RefreshDelay = 5;

const LoadHook s_RefreshAllContent(LoadHook::AfterFirstScene, &ContentDownloader::RefreshAllContent);

}  // namespace

void ContentDownloader::RefreshAllContent() {
  if (ContentDownloader* downloader = GetInstance())
    downloader->StartTask(downloader->RefreshAllContentLater());
}

FrameTask ContentDownloader::RefreshAllContentLater() {
  co_await Seconds(RefreshDelay);
  // Asked for only after the wait. If there is no project by then, this refresh is dropped and not
  // tried again.
  if (const Project::ProjectInfo* project = Project::ProjectInfo::GetInstance())
    RequestRefresh(GetContentDownloadItems(project->GetContentInfo()));
}

ContentDownloader::Request ContentDownloader::CreateRefreshRequest(const std::string& resourceAssetBundleName,
                                                                   const std::string& sceneAssetBundleName) {
  // The downloader itself is the host on which the request's task runs.
  return std::make_shared<RefreshRequest>(this, resourceAssetBundleName, sceneAssetBundleName);
}

ContentDownloader::Request ContentDownloader::CreateDownloadRequest(
    const std::string& resourceAssetBundleName, const std::string& sceneAssetBundleName) {
  return std::make_shared<DownloadRequest>(this, resourceAssetBundleName, sceneAssetBundleName);
}

}  // namespace KippoApp::ContentDownloader

ENGINE_CLASS(KippoApp::ContentDownloader::ContentDownloader)
