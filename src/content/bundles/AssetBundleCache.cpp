/*
 * Asks the engine's cache for the exact name, hash and checksum that the map gives for a bundle. A
 * bundle without a hash counts as not cached.
 */
#include "content/bundles/AssetBundleCache.h"

#include "content/bundles/AssetBundleMap.h"

namespace KippoCore::AssetBundles::AssetBundleCache {

bool IsAssetBundleCached(std::string_view assetBundleName) {
  const AssetBundleMetadata* metadata = AssetBundleMap::GetInstance().GetAssetBundleMetadata(assetBundleName);
  return metadata && metadata->Hash && Engine::BundleCache::Contains(metadata->GetVersion());
}

}  // namespace KippoCore::AssetBundles::AssetBundleCache
