/*
 * Runs the work of an adaptor as one task and keeps its outcome. The adaptor passes its coroutine
 * to Start, and the coroutine reports through Succeed or Fail. Done means that the task no longer
 * runs, whichever way it ended.
 */
#include "content/bundles/adaptors/AssetBundleAdaptorBase.h"

#include <stdexcept>

#include "content/bundles/AssetBundleLoader.h"
#include "engine/frame/World.h"

using namespace Engine;

namespace KippoCore::AssetBundles {

void AssetBundleAdaptorBase::Require(const std::string& value, const char* argument) {
  if (value.empty()) throw std::invalid_argument(argument);
}

void AssetBundleAdaptorBase::Start(FrameTask work) {
  if (AssetBundleLoader* loader = AssetBundleLoader::GetInstance())
    m_Task = loader->StartTask(std::move(work));
}

void AssetBundleAdaptorBase::Succeed(std::shared_ptr<AssetBundle> assetBundle) {
  m_AssetBundle = std::move(assetBundle);
  m_Progress = 1;
}

void AssetBundleAdaptorBase::Fail(std::string error, float progress) {
  m_Error = std::move(error);
  m_Progress = progress;
}

// The task is stopped before the fields are cleared, so it cannot store a result afterwards.
void AssetBundleAdaptorBase::Dispose() {
  // Not through the loader, which is not to be had while the app quits.
  if (RunningTask* task = m_Task.Get()) World::Current().GetTasks().Stop(*task);
  m_AssetBundle.reset();
  m_AssetBundleName.clear();
  m_Error.clear();
}

}  // namespace KippoCore::AssetBundles
