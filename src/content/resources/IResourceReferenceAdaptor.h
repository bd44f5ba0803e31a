#pragma once

#include <string>

#include "engine/core/Object.h"
#include "engine/frame/FrameTask.h"

namespace KippoCore::Resources {

// One way to load an asset; see ResourceReferenceLoaderRequest.
class IResourceReferenceAdaptor : public Engine::Awaitable {
 public:
  virtual Engine::Object* GetAsset() const = 0;
  virtual const std::string& GetError() const = 0;
  bool GetKeepWaiting() { return !IsDone(); }
};

}  // namespace KippoCore::Resources
