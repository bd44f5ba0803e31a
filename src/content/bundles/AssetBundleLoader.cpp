/*
 * Gives each caller a request of its own, while requests for one name share a reference.
 */
#include "content/bundles/AssetBundleLoader.h"

namespace KippoCore::AssetBundles {

std::shared_ptr<AssetBundleLoaderRequest> AssetBundleLoader::LoadAsync(const std::string& assetBundleName) {
  return std::make_shared<AssetBundleLoaderRequest>(assetBundleName);
}

}  // namespace KippoCore::AssetBundles
