#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>

#include "content/bundles/adaptors/IAssetBundleAdaptor.h"
#include "engine/frame/FrameTask.h"

namespace KippoCore::AssetBundles {

// A bundle that is fetched once and counts who holds it. See AssetBundleReference.
class AssetBundleReferenceBase : public Engine::Awaitable,
                                 public std::enable_shared_from_this<AssetBundleReferenceBase> {
 public:
  using AdaptorFactory =
      std::function<std::shared_ptr<IAssetBundleAdaptor>(const std::string& assetBundleName)>;

  void Retain() { ++m_ReferenceCount; }
  // Closes the bundle when this was the last hold. Does nothing once it is closed.
  void Release();
  // Closes the bundle, whoever holds it.
  void Dispose();

  IAssetBundleAdaptor* GetAdaptor() const { return m_Adaptor.get(); }
  Engine::AssetBundle* GetAssetBundle() const { return m_AssetBundle.get(); }
  const std::string& GetAssetBundleName() const { return m_AssetBundleName; }
  // Empty when all went well.
  const std::string& GetError() const { return m_Error; }
  // From 0 to 1; -1 when it failed.
  float GetProgress() const { return m_Progress; }
  bool IsDone() override { return !m_KeepWaiting; }
  bool GetKeepWaiting() const { return m_KeepWaiting; }

 protected:
  using BasePointer = std::shared_ptr<AssetBundleReferenceBase>;

  // What the references of one class have in common.
  struct Registry {
    // Holds it until the next frame. Null when there is none of that name. Throws when the name is empty.
    BasePointer Find(const std::string& assetBundleName) const;
    // Starts to fetch it.
    void Add(const BasePointer& reference, const std::string& assetBundleName);

    std::map<std::string, BasePointer> References;
    // In place of the bundle map, if set.
    AdaptorFactory CreateAdaptor;
  };

  virtual Registry& GetRegistry() const = 0;
  virtual const char* GetClassName() const = 0;

 private:
  static constexpr int Disposed = -1;

  void Start();
  // Drops one hold in the next frame.
  void Autorelease();
  static Engine::FrameTask ReleaseInNextFrame(BasePointer self);
  static Engine::FrameTask Load(BasePointer self);
  // Null when the bundle cannot be fetched.
  std::shared_ptr<IAssetBundleAdaptor> CreateAdaptor() const;

  std::shared_ptr<IAssetBundleAdaptor> m_Adaptor;
  std::shared_ptr<Engine::AssetBundle> m_AssetBundle;
  std::string m_AssetBundleName;
  Engine::TaskHandle m_LoadTask;
  std::string m_Error;
  bool m_KeepWaiting = false;
  float m_Progress = 0;
  int m_ReferenceCount = 0;
};

}  // namespace KippoCore::AssetBundles
