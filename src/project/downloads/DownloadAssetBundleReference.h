#pragma once

#include "content/bundles/SharedByName.h"

namespace KippoApp::ContentDownloader {

// Like an AssetBundleReference, for bundles that are fetched but not opened. The two never share one.
class DownloadAssetBundleReference final
    : public KippoCore::AssetBundles::SharedByName<DownloadAssetBundleReference> {
  const char* GetClassName() const override { return "DownloadAssetBundleReference"; }
};

}  // namespace KippoApp::ContentDownloader
