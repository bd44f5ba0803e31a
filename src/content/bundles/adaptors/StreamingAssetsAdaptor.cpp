/*
 * Joins the folder and the bundle's name into a path, and a task opens the file there, polling
 * once a frame until the load ends. With downloadOnly no file is opened.
 */
#include "content/bundles/adaptors/StreamingAssetsAdaptor.h"

#include <filesystem>

#include "engine/core/Log.h"

using namespace Engine;

namespace KippoCore::AssetBundles {

std::string StreamingAssetsAdaptorOptions::GetAssetBundlePath(const std::string& assetBundleName) const {
  // The folder "/data" and the name "a/b" give "/data/a/b". A name that is itself an absolute path
  // would replace the folder.
  return std::filesystem::path(StreamingAssetsPath) / assetBundleName;
}

StreamingAssetsAdaptor::StreamingAssetsAdaptor(std::string assetBundleName,
                                               const StreamingAssetsAdaptorOptions& options,
                                               bool downloadOnly)
    : AssetBundleAdaptorBase(std::move(assetBundleName)) {
  Require(GetAssetBundleName(), "assetBundleName");
  Require(options.StreamingAssetsPath, "options.StreamingAssetsPath");
  Start(Load(options.GetAssetBundlePath(GetAssetBundleName()), downloadOnly));
}

FrameTask StreamingAssetsAdaptor::Load(std::string path, bool downloadOnly) {
  if (downloadOnly) {
    Log::Message(nullptr, "[StreamingAssetsAdaptor] Bundle loading skipped : {0}", GetAssetBundleName());
    // This counts as success although there is no bundle, so an empty error alone does not promise
    // one.
    Succeed(nullptr);
    co_return;
  }
  Log::Message(nullptr, "[StreamingAssetsAdaptor] Load asset bundle : {0}", GetAssetBundleName());
  // A load that is dropped ends by itself and drops its bundle.
  std::shared_ptr<BundleLoad> load = BundleLoad::Start(path);
  while (!Follow(*load)) co_await NextFrame();
  // The bundle decides, not the error text. The load's own error goes to the log, while the caller
  // gets a message with the path.
  if (load->GetBundle()) {
    Succeed(load->GetBundle());
  } else {
    Log::Warning(nullptr, "[StreamingAssetsAdaptor] {0}", load->GetError());
    Fail(Format("Could not load asset bundle from file: {0}", path));
  }
}

}  // namespace KippoCore::AssetBundles
