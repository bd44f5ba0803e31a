#include "content/bundles/AssetBundleLoader.h"

#include "content/PersistentComponent.h"

namespace KippoCore::AssetBundles {

AssetBundleLoader* AssetBundleLoader::GetInstance() { return GetPersistentComponent<AssetBundleLoader>(); }

std::shared_ptr<AssetBundleLoaderRequest> AssetBundleLoader::LoadAsync(const std::string& assetBundleName) {
  return std::make_shared<AssetBundleLoaderRequest>(assetBundleName);
}

}  // namespace KippoCore::AssetBundles
