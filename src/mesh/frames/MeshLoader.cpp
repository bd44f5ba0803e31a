/*
 * Serves load requests from a queue in an endless task. Load puts operations into
 * m_ActiveOperations; ServeOperations runs the most urgent one, waits for it, drops what has ended
 * and cleans up if the flag asks for it. The queue shares ownership of its operations while the
 * cache holds weak pointers, so after its load an operation lives on only as long as a caller
 * holds it.
 */
#include "mesh/frames/MeshLoader.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/frame/Clock.h"

using namespace Engine;

namespace KippoEngine {

MeshLoader::Operation MeshLoader::Load(const std::string& assetGuid, int priority) {
  Operation operation = Find(assetGuid);
  if (!operation) {
    // The cache does not keep the new operation alive; until it is queued, the local variable
    // does.
    m_CachedOperations[assetGuid] = operation = std::make_shared<MeshLoadOperation>();
    operation->AssetGuid = assetGuid;
    operation->Behaviour = this;
    operation->Priority = priority;
  }
  // Asked with 2, then 5, then 1, it stays at 5.
  operation->Priority = std::max(operation->Priority, priority);
  operation->Timestamp = Time::GetRealTime();
  if (operation->Asset) operation->State = MeshLoadOperationState::Done;
  if (operation->State == MeshLoadOperationState::Cancelled)
    operation->State = MeshLoadOperationState::Unknown;
  if (operation->IsPending()) {
    // The clock stands still within a frame, so the list keeps the order of the requests.
    std::erase(m_ActiveOperations, operation);
    m_ActiveOperations.push_back(operation);
  }
  return operation;
}

MeshLoader::Operation MeshLoader::Find(const std::string& assetGuid) {
  auto found = m_CachedOperations.find(assetGuid);
  if (found == m_CachedOperations.end()) return nullptr;
  Operation operation = found->second.lock();
  if (!operation) m_CachedOperations.erase(found);
  return operation;
}

void MeshLoader::CancelAllLoadOperations() {
  // This changes states only; the entries leave the queue in RemoveEndedOperations.
  for (const Operation& operation : m_ActiveOperations) operation->Cancel();
}

FrameTask MeshLoader::ServeOperations() {
  for (;;) {
    // Without anything to run, this is one frame.
    TaskHandle load = RunMostUrgent();
    co_await load;
    // This must come before the flag is read: dropping the queue's share may destroy an operation,
    // and its destructor sets the flag.
    RemoveEndedOperations();
    // Cleared first: what is let go during the clean-up asks for another.
    if (!std::exchange(*UnloadUnusedAssetsFlag, false)) continue;
    TaskHandle cleanUp = StartCleanUp();
    if (cleanUp.IsRunning()) co_await cleanUp;
  }
}

TaskHandle MeshLoader::RunMostUrgent() {
  RemoveEndedOperations();
  bool isLatestFirst = *MeshLoadOperation::TimestampSortOrder == MeshLoadOperationSortOrder::Descending;
  MeshLoadOperation* first = nullptr;
  for (const Operation& operation : m_ActiveOperations) {
    int order = first ? operation->CompareTo(*first) : -1;
    // On a tie in priority and time, a later entry replaces an earlier one if the latest goes
    // first. Of A and B, queued in that order, B is then taken, otherwise A.
    if (order < 0 || (order == 0 && isLatestFirst)) first = operation.get();
  }
  return first ? first->Run() : TaskHandle();
}

void MeshLoader::RemoveEndedOperations() {
  for (const Operation& operation : m_ActiveOperations)
    if (operation->Asset) operation->State = MeshLoadOperationState::Done;
  std::erase_if(m_ActiveOperations, [](const Operation& operation) { return !operation->IsPending(); });
}

TaskHandle MeshLoader::StartCleanUp() {
  std::erase_if(m_CachedOperations, [](const auto& entry) { return entry.second.expired(); });
  try {
    if (OnUnloadUnusedAssets) return OnUnloadUnusedAssets();
    AssetStore::Get().ReleaseUnused();
  } catch (...) {
    // If it ended the loader's task, nothing would ever load again.
    Log::CurrentException(this);
  }
  return {};
}

}  // namespace KippoEngine

ENGINE_CLASS(KippoEngine::MeshLoader)
