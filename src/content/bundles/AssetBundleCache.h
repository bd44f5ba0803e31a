#pragma once

#include <string_view>

namespace KippoCore::AssetBundles::AssetBundleCache {

// Whether the version of a bundle that the map names was downloaded already.
bool IsAssetBundleCached(std::string_view assetBundleName);

}  // namespace KippoCore::AssetBundles::AssetBundleCache
