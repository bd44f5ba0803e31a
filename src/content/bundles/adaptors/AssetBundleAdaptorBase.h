#pragma once

#include <memory>
#include <string>

#include "content/bundles/adaptors/IAssetBundleAdaptor.h"

namespace KippoCore::AssetBundles {

// An adaptor whose work is one task on the loader. The task keeps its requests in local variables, so that
// they end when it is stopped.
class AssetBundleAdaptorBase : public virtual IAssetBundleAdaptor {
 public:
  std::shared_ptr<Engine::AssetBundle> GetAssetBundle() const final { return m_AssetBundle; }
  const std::string& GetAssetBundleName() const final { return m_AssetBundleName; }
  const std::string& GetError() const final { return m_Error; }
  float GetProgress() const final { return m_Progress; }
  bool IsDone() final { return !m_Task.IsRunning(); }
  void Dispose() override;

 protected:
  explicit AssetBundleAdaptorBase(std::string assetBundleName)
      : m_AssetBundleName(std::move(assetBundleName)) {}

  // Throws, with the name of the argument, when the value is empty.
  static void Require(const std::string& value, const char* argument);
  // Runs the first step of the work, unless the app quits: then the adaptor is done, without error or bundle.
  void Start(Engine::FrameTask work);
  // Takes over the progress of a load; true when that is done.
  template <class Load>
  bool Follow(Load& load) {
    bool isDone = load.IsDone();
    m_Progress = load.GetProgress();
    return isDone;
  }
  // The work ends with one of these.
  void Succeed(std::shared_ptr<Engine::AssetBundle> assetBundle);
  void Fail(std::string error, float progress = -1);

 private:
  std::shared_ptr<Engine::AssetBundle> m_AssetBundle;
  std::string m_AssetBundleName, m_Error;
  Engine::TaskHandle m_Task;
  float m_Progress = 0;
};

}  // namespace KippoCore::AssetBundles
