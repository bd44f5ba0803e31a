#pragma once

#include <memory>
#include <string>

#include "content/bundles/AssetBundleReference.h"
#include "engine/frame/FrameTask.h"

namespace KippoCore::AssetBundles {

// One user's hold on a bundle, which may still be opening. See AssetBundleLoader.
class AssetBundleLoaderRequest final : public Engine::Awaitable {
 public:
  explicit AssetBundleLoaderRequest(const std::string& assetBundleName);
  ~AssetBundleLoaderRequest() override { Dispose(); }

  // Null until it is done, when it failed, and once it was disposed of.
  Engine::AssetBundle* GetAssetBundle() const {
    return m_Reference ? m_Reference->GetAssetBundle() : nullptr;
  }
  // Empty when all went well.
  std::string GetError() const { return m_Reference ? m_Reference->GetError() : ""; }
  float GetProgress() const { return m_Reference ? m_Reference->GetProgress() : 0; }
  bool IsDone() override { return !m_Reference || m_Reference->IsDone(); }
  bool GetKeepWaiting() { return !IsDone(); }
  // Lets go of the bundle.
  void Dispose();

 private:
  std::shared_ptr<AssetBundleReference> m_Reference;
};

}  // namespace KippoCore::AssetBundles
