#pragma once

#include <memory>
#include <string>

#include "content/bundles/AssetBundleLoaderRequest.h"
#include "engine/scene/Singleton.h"

namespace KippoCore::AssetBundles {

// Opens bundles by their name:
//
//   auto request = AssetBundleLoader::LoadAsync("glimmet-resources");
//   co_await Until(*request);
//   if (request->GetError().empty()) Use(*request->GetAssetBundle());
//
// The tasks of all bundles run on this component.
class AssetBundleLoader final : public Engine::PersistentSingleton<AssetBundleLoader> {
 public:
  // Holds the bundle until the request is disposed of, or gone.
  static std::shared_ptr<AssetBundleLoaderRequest> LoadAsync(const std::string& assetBundleName);
};

}  // namespace KippoCore::AssetBundles
