#pragma once

#include <memory>
#include <string>

#include "content/resources/IResourceReference.h"
#include "content/resources/LoadingAdaptor.h"
#include "engine/assets/AssetBundle.h"

namespace KippoCore::Resources {

// Loads an asset from its bundle.
class AssetBundleAdaptor final : public LoadingAdaptor {
 public:
  // With isAsync, the bundle is opened first. Without, it must be open, and the load has ended when this
  // returns. Throws when the reference has no AssetBundleName.
  static std::shared_ptr<AssetBundleAdaptor> Start(const IResourceReference& reference,
                                                   const Engine::ClassInfo& type, bool isAsync);

 private:
  AssetBundleAdaptor(const IResourceReference& reference, const Engine::ClassInfo& type);
  static Engine::FrameTask LoadAsync(std::shared_ptr<AssetBundleAdaptor> self);
  void Load();
  void Take(Engine::Asset* loaded);
  void FailWithoutBundle();

  std::string m_AssetBundleName, m_AssetPath;
};

}  // namespace KippoCore::Resources
