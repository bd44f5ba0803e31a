#pragma once

#include <memory>
#include <string>

#include "content/resources/IResourceReference.h"
#include "content/resources/LoadingAdaptor.h"

namespace KippoCore::Resources {

// Loads an asset that is built into the app.
class ResourcesAdaptor final : public LoadingAdaptor {
 public:
  // Without isAsync, the load has ended when this returns. Throws when the reference has no ResourcePath.
  static std::shared_ptr<ResourcesAdaptor> Start(const IResourceReference& reference,
                                                 const Engine::ClassInfo& type, bool isAsync);

 private:
  using LoadingAdaptor::LoadingAdaptor;
  static Engine::FrameTask LoadAsync(std::shared_ptr<ResourcesAdaptor> self, std::string path);
  void Take(Engine::Asset* loaded, const std::string& path);
};

}  // namespace KippoCore::Resources
