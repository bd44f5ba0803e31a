#pragma once

#include <memory>
#include <string>

#include "content/resources/IResourceReference.h"
#include "content/resources/IResourceReferenceAdaptor.h"
#include "engine/core/ClassInfo.h"

namespace KippoCore::Resources {

// The answer to a load: wait for it with Until, then look at its error. It keeps the asset as long as it
// lives; hold the asset yourself to have it for longer. See ResourceReferenceLoader.
class ResourceReferenceLoaderRequest final : public Engine::Awaitable {
 public:
  ResourceReferenceLoaderRequest(const IResourceReference* reference, const Engine::ClassInfo& type,
                                 bool isAsync);

  // An asset, or the top object of a template, or a component of that, as it was asked for. Null until it is
  // done, and when it failed.
  Engine::Object* GetAsset() const { return m_Adaptor->GetAsset(); }
  // Empty when all went well.
  const std::string& GetError() const { return m_Adaptor->GetError(); }
  bool IsDone() override { return m_Adaptor->IsDone(); }
  bool GetKeepWaiting() { return !IsDone(); }

 private:
  std::shared_ptr<IResourceReferenceAdaptor> m_Adaptor;
};

}  // namespace KippoCore::Resources
