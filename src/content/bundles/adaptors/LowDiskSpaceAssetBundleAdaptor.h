#pragma once

#include <functional>
#include <memory>
#include <string>

#include "content/bundles/adaptors/IAssetBundleAdaptor.h"

namespace KippoCore::AssetBundles {

// Guards an adaptor that fills the disk: when the disk test says that space is low, the guard is done at
// once, with an error. Without a disk test it passes everything through.
class LowDiskSpaceAssetBundleAdaptor final : public virtual IAssetBundleAdaptor {
 public:
  static constexpr char LowDiskSpaceError[] =
      "KippoCore.AssetBundles.LowDiskSpaceAssetBundleAdaptor.LowDiskSpaceError";
  // The disk test. It runs at each poll.
  static void SetIsDiskSpaceLow(std::function<bool()> isDiskSpaceLow);

  explicit LowDiskSpaceAssetBundleAdaptor(std::shared_ptr<IAssetBundleAdaptor> adaptor);

  std::shared_ptr<Engine::AssetBundle> GetAssetBundle() const override;
  const std::string& GetAssetBundleName() const override;
  const std::string& GetError() const override;
  float GetProgress() const override;
  bool IsDone() override;
  void Dispose() override;

  bool IsCancelled() const { return m_IsCancelled; }
  // The guarded adaptor works on until the guard is disposed of.
  void Cancel();

 private:
  std::shared_ptr<IAssetBundleAdaptor> m_Adaptor;
  bool m_IsCancelled = false;
};

}  // namespace KippoCore::AssetBundles
