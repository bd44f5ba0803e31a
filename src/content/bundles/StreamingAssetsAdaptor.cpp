/*
 * Loads a bundle from a file in the app's own folder. The constructor starts the load, and IsDone
 * both polls it and moves its outcome into the adaptor, so progress, bundle and error change only
 * when IsDone is called. With downloadOnly nothing is loaded, and the adaptor is done at once
 * without bundle or error.
 */
#include "content/bundles/StreamingAssetsAdaptor.h"

#include <filesystem>
#include <stdexcept>

#include "engine/core/Log.h"

using namespace Engine;

namespace KippoCore::AssetBundles {

std::string StreamingAssetsAdaptorOptions::GetAssetBundlePath(const std::string& assetBundleName) const {
  // Folder "a/b" and name "c" give "a/b/c". An absolute name would replace the folder.
  return std::filesystem::path(StreamingAssetsPath) / assetBundleName;
}

StreamingAssetsAdaptor::StreamingAssetsAdaptor(std::string assetBundleName,
                                               const StreamingAssetsAdaptorOptions& options,
                                               bool downloadOnly)
    : m_AssetBundleName(std::move(assetBundleName)), m_Path(options.GetAssetBundlePath(m_AssetBundleName)) {
  if (m_AssetBundleName.empty()) throw std::invalid_argument("assetBundleName");
  if (options.StreamingAssetsPath.empty()) throw std::invalid_argument("options.StreamingAssetsPath");
  if (downloadOnly) {
    Log::Message(nullptr, "[StreamingAssetsAdaptor] Bundle loading skipped : {0}", m_AssetBundleName);
    m_Progress = 1;
    return;
  }
  Log::Message(nullptr, "[StreamingAssetsAdaptor] Load asset bundle : {0}", m_AssetBundleName);
  m_Load = BundleLoad::Start(m_Path);
}

bool StreamingAssetsAdaptor::IsDone() {
  if (!m_Load) return true;
  if (!m_Load->IsDone()) {
    m_Progress = m_Load->GetProgress();
    return false;
  }
  m_AssetBundle = m_Load->GetBundle();
  m_Progress = m_AssetBundle ? 1 : -1;
  if (!m_AssetBundle) {
    Log::Warning(nullptr, "[StreamingAssetsAdaptor] {0}", m_Load->GetError());
    m_Error = Format("Could not load asset bundle from file: {0}", m_Path);
  }
  // From here on the first test in IsDone answers, so the outcome is taken over and a failure
  // logged only once.
  m_Load.reset();
  return true;
}

void StreamingAssetsAdaptor::Dispose() {
  m_Load.reset();
  m_AssetBundle.reset();
  m_AssetBundleName.clear();
  m_Error.clear();
}

}  // namespace KippoCore::AssetBundles
