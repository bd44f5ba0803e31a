#pragma once

#include <string>

#include "content/bundles/adaptors/AssetBundleAdaptorBase.h"

namespace KippoCore::AssetBundles {

struct ServerAdaptorOptions {
  // "Url/Token/name.zip"
  std::string GetAssetBundleUrl(const std::string& assetBundleName) const;

  std::string Token, Url;
};

// Downloads whatever a server has under a bundle's name, each time anew. The bundle map never makes one; see
// AssetBundleReference::SetCreateAdaptor.
class ServerAdaptor final : public AssetBundleAdaptorBase {
 public:
  // Throws when the name or one of the options is empty.
  ServerAdaptor(std::string assetBundleName, const ServerAdaptorOptions& options);

 private:
  Engine::FrameTask Load(std::string url);
};

}  // namespace KippoCore::AssetBundles
