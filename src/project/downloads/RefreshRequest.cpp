/*
 * Works out whether a playset's bundles are on the device, with as little waiting as it can. The
 * adaptor type of each bundle decides how it is checked: hosted ones in the cache, on-demand ones
 * by a query, the others by whether their type is local. One that is missing settles the answer.
 */
#include "project/downloads/RefreshRequest.h"

#include "content/bundles/AssetBundleCache.h"
#include "content/bundles/AssetBundleMap.h"
#include "engine/core/Log.h"
#include "project/DebugContext.h"
#include "project/ResourceQueryRequest.h"

using namespace Engine;
using namespace KippoCore::AssetBundles;

namespace KippoApp::ContentDownloader {

RefreshRequest::RefreshRequest(Component* host, const std::string& resourceAssetBundleName,
                               const std::string& sceneAssetBundleName) {
  Start(host, Refresh(host, {resourceAssetBundleName, sceneAssetBundleName}));
}

FrameTask RefreshRequest::Refresh(Ref<Component> host, std::vector<std::string> bundles) {
  bool isThere = true, isOnDemand = false;
  for (const std::string& bundle : bundles) {
    AssetBundleAdaptorType type = AssetBundleMap::GetInstance().GetAdaptorType(bundle);
    if (type == AssetBundleAdaptorType::OnDemandResources)
      isOnDemand = true;
    else if (type == AssetBundleAdaptorType::HostedAssetBundle)
      isThere = isThere && AssetBundleCache::IsAssetBundleCached(bundle);
    else
      isThere = isThere && IsLocal(type);
  }
  // If a hosted bundle is not cached, the result is Unknown whatever the query would say, so it is
  // not made.
  if (isThere && isOnDemand) {
    Log::Message(DebugContext::GetKippoApp(),
                 "ContentDownloader-> Querying For Content Resource Availability.");
    Project::ResourceQueryRequest query(host.Get(), bundles);
    co_await Until(query);
    isThere = query.IsResourceAvailable();
    query.Dispose();
  }
  m_DownloadState = isThere ? ContentDownloadState::Complete : ContentDownloadState::Unknown;
  Complete();
}

}  // namespace KippoApp::ContentDownloader
