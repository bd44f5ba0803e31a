#pragma once

namespace KippoCore::AssetBundles::AssetBundleAdaptorError {

// The error of an adaptor that needs the internet and has none.
constexpr char NoInternet[] = "KippoCore.AssetBundles.AssetBundleAdaptorError.NoInternet";

}  // namespace KippoCore::AssetBundles::AssetBundleAdaptorError
