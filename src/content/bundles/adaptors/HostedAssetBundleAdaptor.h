#pragma once

#include <memory>
#include <string>
#include <vector>

#include "content/bundles/AssetBundleMetadata.h"
#include "content/bundles/adaptors/AssetBundleAdaptorBase.h"
#include "content/bundles/adaptors/HostedAssetBundleHostProvider.h"

namespace Engine {
class BundleDownload;
}

namespace KippoCore::AssetBundles {

// Takes a bundle from the cache, and asks nobody. When it is not there, or damaged, it is downloaded from the
// bundle host. Other versions of it then leave the cache.
class HostedAssetBundleAdaptor final : public AssetBundleAdaptorBase {
 public:
  // The look-up that all share; a new one when its answer is too old. Throws when the settings are missing.
  static std::shared_ptr<HostedAssetBundleHostProvider> GetHostProvider(Engine::Component& runner);
  // With exactly one slash between two parts. Empty ones are left out.
  static std::string CombineUrl(const std::vector<std::string>& urlParts);

  HostedAssetBundleAdaptor(const AssetBundleMetadata& assetBundleMetadata, bool downloadOnly);

 private:
  Engine::FrameTask Load();
  // Null, after failing, when no host can be known.
  std::shared_ptr<HostedAssetBundleHostProvider> LookUpHost();
  std::string GetUrl(const HostedAssetBundleHostProvider& provider) const;
  void Finish(Engine::BundleDownload& download);

  AssetBundleMetadata m_Metadata;
  bool m_DownloadOnly;
};

}  // namespace KippoCore::AssetBundles
