#pragma once

#include <memory>
#include <string>

#include "content/bundles/IAssetBundleAdaptor.h"

namespace KippoCore::AssetBundles {

struct StreamingAssetsAdaptorOptions {
  std::string GetAssetBundlePath(const std::string& assetBundleName) const;

  // The folder of the bundles that ship with the app.
  std::string StreamingAssetsPath;
};

// Opens a bundle that ships with the app.
class StreamingAssetsAdaptor final : public IAssetBundleAdaptor {
 public:
  // Throws when the name or the folder is empty.
  StreamingAssetsAdaptor(std::string assetBundleName, const StreamingAssetsAdaptorOptions& options,
                         bool downloadOnly);

  std::shared_ptr<Engine::AssetBundle> GetAssetBundle() const override { return m_AssetBundle; }
  const std::string& GetAssetBundleName() const override { return m_AssetBundleName; }
  const std::string& GetError() const override { return m_Error; }
  float GetProgress() const override { return m_Progress; }
  bool IsDone() override;
  void Dispose() override;

 private:
  std::string m_AssetBundleName, m_Path, m_Error;
  // Until it is done. A load that is dropped ends by itself and drops its bundle.
  std::shared_ptr<Engine::BundleLoad> m_Load;
  std::shared_ptr<Engine::AssetBundle> m_AssetBundle;
  float m_Progress = 0;
};

}  // namespace KippoCore::AssetBundles
