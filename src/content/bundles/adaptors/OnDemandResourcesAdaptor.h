#pragma once

#include <string>

#include "content/bundles/adaptors/AssetBundleAdaptorBase.h"

namespace KippoCore::AssetBundles {

// For bundles that the app store's service fetches. This platform has no such service, so it fails at once.
class OnDemandResourcesAdaptor final : public AssetBundleAdaptorBase {
 public:
  // Throws when the name is empty.
  OnDemandResourcesAdaptor(std::string assetBundleName, bool downloadOnly,
                           const GetAssetTagFunc& getAssetTagFunc);

  void Dispose() override;

 private:
  Engine::FrameTask Load();
};

}  // namespace KippoCore::AssetBundles
