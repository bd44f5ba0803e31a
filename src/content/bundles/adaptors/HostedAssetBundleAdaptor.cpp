/*
 * Fetches a bundle by name and hash, first from the cache and otherwise over the network. Load
 * runs as the adaptor's task: it tries the cached copy, then waits for the shared host look-up,
 * builds the address and follows the download. Both ways end in Finish, which opens the bundle
 * unless it was only to be downloaded, and then clears other versions from the cache.
 */
#include "content/bundles/adaptors/HostedAssetBundleAdaptor.h"

#include <algorithm>

#include "content/bundles/AssetBundleLoader.h"
#include "content/bundles/adaptors/HostedAssetBundlePrefs_Generated.h"
#include "engine/core/Log.h"
#include "engine/core/PerWorld.h"
#include "engine/net/BundleDownload.h"

using namespace Engine;

namespace KippoCore::AssetBundles {

std::shared_ptr<HostedAssetBundleHostProvider> HostedAssetBundleAdaptor::GetHostProvider(Component& runner) {
  static PerWorld<std::shared_ptr<HostedAssetBundleHostProvider>> s_HostProvider;
  // A look-up that is still running never counts as expired, so adaptors that start meanwhile wait
  // for the same one. Those that hold a replaced provider keep it through their own pointer.
  if (!*s_HostProvider || (*s_HostProvider)->HasExpiredData()) {
    const std::string& service = HostedAssetBundlePrefs_Generated::GetInstance().GetHostProviderUrl();
    s_HostProvider = std::make_shared<HostedAssetBundleHostProvider>(
        runner, HostedAssetBundleHostProvider::GetRequestUrl(service));
  }
  return *s_HostProvider;
}

// The parts "h/", "/a/" and "b" become "h/a/" and then "h/a/b": slashes are cut from both sides of
// the joint and one is put back. For a part made of slashes alone, the search finds nothing, and
// std::min keeps substr from throwing.
std::string HostedAssetBundleAdaptor::CombineUrl(const std::vector<std::string>& urlParts) {
  std::string url;
  for (const std::string& part : urlParts) {
    if (part.empty()) continue;
    url = url.empty() ? part
                      : url.substr(0, url.find_last_not_of('/') + 1) + "/" +
                            part.substr(std::min(part.find_first_not_of('/'), part.size()));
  }
  return url;
}

HostedAssetBundleAdaptor::HostedAssetBundleAdaptor(const AssetBundleMetadata& assetBundleMetadata,
                                                   bool downloadOnly)
    : AssetBundleAdaptorBase(assetBundleMetadata.Name),
      m_Metadata(assetBundleMetadata),
      m_DownloadOnly(downloadOnly) {
  // Must stay in the body, after m_Metadata and m_DownloadOnly are set, because the first step of
  // Load reads them.
  Start(Load());
}

FrameTask HostedAssetBundleAdaptor::Load() {
  if (m_Metadata.Name.empty() || !m_Metadata.Hash) {
    // Progress stays at 0 here instead of -1, so this failure shows in the error and not in the
    // progress.
    Fail(m_Metadata.Name.empty() ? "[HAB] Missing asset bundle name" : "[HAB] Missing asset bundle hash", 0);
    co_return;
  }
  const BundleVersion version = m_Metadata.GetVersion();
  // Before the look-up: on a network that answers nothing, that would keep a child from what is here already.
  if (BundleCache::Contains(version)) {
    std::unique_ptr<BundleDownload> cached = BundleDownload::FromCache(version);
    co_await Until(*cached);
    if (cached->GetError().empty()) {
      Finish(*cached);
      co_return;
    }
    Log::Warning(nullptr, "[HostedAssetBundleAdaptor] The cached copy is fetched again. {0}",
                 cached->GetError());
  }

  std::shared_ptr<HostedAssetBundleHostProvider> provider = LookUpHost();
  if (!provider) co_return;
  // The outcome is not checked: when the look-up failed or timed out, the host name is empty and
  // GetUrl takes the default host.
  co_await Until(*provider);
  const std::string url = GetUrl(*provider);
  Log::Message(nullptr, "[HostedAssetBundleAdaptor] Download asset bundle : {0}", url);
  std::unique_ptr<BundleDownload> download = BundleDownload::IntoCache(url, version);
  while (!Follow(*download)) co_await NextFrame();
  if (download->GetError().empty())
    Finish(*download);
  else
    Fail("[HAB] " + download->GetError());
}

std::shared_ptr<HostedAssetBundleHostProvider> HostedAssetBundleAdaptor::LookUpHost() {
  try {
    if (AssetBundleLoader* loader = AssetBundleLoader::GetInstance()) return GetHostProvider(*loader);
  } catch (const std::exception& exception) {
    // Whoever waits for the bundle must hear of it.
    Log::Exception(exception);
    Fail(Format("[HAB] {0}", exception.what()));
  }
  return nullptr;
}

std::string HostedAssetBundleAdaptor::GetUrl(const HostedAssetBundleHostProvider& provider) const {
  const std::string& host = provider.GetHostName().empty()
                                ? HostedAssetBundlePrefs_Generated::GetInstance().GetDefaultHost()
                                : provider.GetHostName();
  return CombineUrl({host, m_Metadata.Path, m_Metadata.Name});
}

void HostedAssetBundleAdaptor::Finish(BundleDownload& download) {
  std::shared_ptr<AssetBundle> bundle = m_DownloadOnly ? nullptr : download.TakeBundle();
  if (m_DownloadOnly) {
    Log::Message(nullptr, "[HostedAssetBundleAdaptor] Bundle loading skipped : {0}", m_Metadata.Name);
  } else if (!bundle) {
    Log::Message(nullptr, "[HostedAssetBundleAdaptor] Asset Bundle cannot be loaded.");
    return Fail("[HAB] Asset Bundle cannot be loaded");
  }
  // Old versions go only once the new one has proved usable. If they cannot be removed, that is
  // logged and the fetch still succeeds.
  if (!BundleCache::RemoveOtherVersions(m_Metadata.GetVersion()))
    Log::Warning(nullptr,
                 "[HostedAssetBundleAdaptor] Failed to clear cash for asset bundle name = {0}, hash = {1}",
                 m_Metadata.Name, m_Metadata.Hash.ToText());
  Succeed(std::move(bundle));
}

}  // namespace KippoCore::AssetBundles
