#pragma once

#include <string>

#include "content/resources/ResourceReferenceLoader.h"

namespace KippoLocalization {

// The answer to the load of a localized resource: wait for it with Until. It keeps the resource as long as it
// lives.
template <class T>
class LocalizedResourceReferenceLoaderRequest final : public Engine::Awaitable {
 public:
  explicit LocalizedResourceReferenceLoaderRequest(
      KippoCore::Resources::ResourceReferenceLoader::Request request)
      : m_Request(std::move(request)) {}

  // Null until it is done, and when it failed.
  T* GetAsset() const { return Engine::Cast<T>(m_Request->GetAsset()); }
  // Empty when all went well.
  const std::string& GetError() const { return m_Request->GetError(); }
  bool IsDone() override { return m_Request->IsDone(); }
  bool GetKeepWaiting() { return !IsDone(); }

 private:
  KippoCore::Resources::ResourceReferenceLoader::Request m_Request;
};

}  // namespace KippoLocalization
