#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>

#include "content/bundles/IAssetBundleAdaptor.h"
#include "engine/core/PerWorld.h"
#include "engine/frame/FrameTask.h"

namespace KippoCore::AssetBundles {

// A bundle that all its users share. There is one for each name, from the first request until nobody holds it
// any more; then the bundle is closed, and what was loaded from it stays.
//
//   m_Bundle = AssetBundleReference::FindOrCreateReference("glimmet-scenes");
//   m_Bundle->Retain();          // in the same frame: an unused one goes in the next, or when it is open
//   co_await Until(*m_Bundle);
//   if (m_Bundle->GetError().empty()) ...
//   m_Bundle->Release();         // when the bundle is no longer needed
//
// Keeping the pointer does not hold the bundle. One that failed stays so as long as it is held.
class AssetBundleReference final : public Engine::Awaitable,
                                   public std::enable_shared_from_this<AssetBundleReference> {
 public:
  using Pointer = std::shared_ptr<AssetBundleReference>;
  using AdaptorFactory =
      std::function<std::shared_ptr<IAssetBundleAdaptor>(const std::string& assetBundleName)>;

  // Starts to open the bundle when there is none of that name. Throws when the name is empty.
  static Pointer FindOrCreateReference(const std::string& assetBundleName);
  // Null when there is none of that name. Throws when the name is empty.
  static Pointer FindReference(const std::string& assetBundleName);
  // Makes the adaptors from now on, in place of the bundle map.
  static void SetCreateAdaptor(AdaptorFactory createAdaptor);

  // Use FindOrCreateReference.
  explicit AssetBundleReference(std::string assetBundleName)
      : m_AssetBundleName(std::move(assetBundleName)) {}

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

 private:
  static constexpr int Disposed = -1;
  static std::map<std::string, Pointer>& GetReferences();

  void Start();
  // Drops one hold in the next frame.
  void Autorelease();
  static Engine::FrameTask ReleaseInNextFrame(Pointer self);
  static Engine::FrameTask Load(Pointer self);
  // Null when the bundle cannot be fetched.
  static std::shared_ptr<IAssetBundleAdaptor> CreateAdaptor(const std::string& assetBundleName);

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
