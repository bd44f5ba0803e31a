#pragma once

#include <string>

#include "content/bundles/adaptors/AssetBundleAdaptorBase.h"

namespace KippoCore::AssetBundles {

struct StreamingAssetsAdaptorOptions {
  std::string GetAssetBundlePath(const std::string& assetBundleName) const;

  // The folder of the bundles that ship with the app.
  std::string StreamingAssetsPath;
};

// Opens a bundle that ships with the app.
class StreamingAssetsAdaptor final : public AssetBundleAdaptorBase {
 public:
  // Throws when the name or the folder is empty.
  StreamingAssetsAdaptor(std::string assetBundleName, const StreamingAssetsAdaptorOptions& options,
                         bool downloadOnly);

 private:
  Engine::FrameTask Load(std::string path, bool downloadOnly);
};

}  // namespace KippoCore::AssetBundles
