#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/assets/AssetBundle.h"
#include "engine/frame/FrameTask.h"

namespace KippoCore::AssetBundles {

// Tells what the app store's service calls a bundle.
using GetAssetTagFunc = std::function<std::string(const std::string& assetBundleName)>;

// Fetches one bundle from one kind of place. It starts at once; ask IsDone once a frame, or wait for it with
// Until, then read its error and its bundle.
class IAssetBundleAdaptor : public Engine::Awaitable {
 public:
  // Null until it is done, when it failed, and when the bundle was only to be fetched, not opened.
  virtual std::shared_ptr<Engine::AssetBundle> GetAssetBundle() const = 0;
  virtual const std::string& GetAssetBundleName() const = 0;
  // Empty when all went well.
  virtual const std::string& GetError() const = 0;
  // From 0 to 1; -1 after most failures.
  virtual float GetProgress() const = 0;
  bool GetKeepWaiting() { return !IsDone(); }
  // Stops the work and forgets the bundle.
  virtual void Dispose() = 0;
};

}  // namespace KippoCore::AssetBundles
