/*
 * Carries one animation from request to result. Run starts LoadAsset and hands back a task of
 * WaitWhilePending; the two meet only in State. Cancel therefore just changes State, and LoadAsset
 * finds out once its request has ended.
 */
#include "mesh/frames/MeshLoadOperation.h"

#include "content/resources/ResourceReference.h"
#include "content/resources/ResourceReferenceLoader.h"
#include "mesh/frames/MeshLoader.h"

using namespace Engine;
using KippoCore::Resources::ResourceReference;
using KippoCore::Resources::ResourceReferenceLoader;

namespace KippoEngine {
namespace {

template <class T>
int Compare(T own, T other, MeshLoadOperationSortOrder order) {
  // Gives -1, 0 or 1. A plain difference cast to int would turn timestamps 0.25 apart into a tie.
  int ascending = (own > other) - (own < other);
  return order == MeshLoadOperationSortOrder::Ascending ? ascending : -ascending;
}

}  // namespace

// Only asks for a clean-up, because Asset is let go after this body has run.
MeshLoadOperation::~MeshLoadOperation() { MeshLoader::UnloadUnusedAssets(); }

TaskHandle MeshLoadOperation::Run() {
  if (Asset) State = MeshLoadOperationState::Done;
  // A second call while it runs starts no second load.
  if (State != MeshLoadOperationState::Unknown) return {};
  State = MeshLoadOperationState::Running;
  Behaviour->StartTask(LoadAsset());
  return Wait();
}

TaskHandle MeshLoadOperation::Wait() { return Behaviour->StartTask(WaitWhilePending()); }

void MeshLoadOperation::Cancel() {
  if (State != MeshLoadOperationState::Done) State = MeshLoadOperationState::Cancelled;
}

int MeshLoadOperation::CompareTo(const MeshLoadOperation& other) const {
  // With descending order, 5 against 3 gives -1, so the 5 goes first.
  if (Priority != other.Priority) return Compare(Priority, other.Priority, *PrioritySortOrder);
  return Compare(Timestamp, other.Timestamp, *TimestampSortOrder);
}

FrameTask MeshLoadOperation::LoadAsset() {
  AssetHandle<ResourceReference> reference = ResourceReference::Create(AssetGuid);
  ResourceReferenceLoader::Request request =
      ResourceReferenceLoader::LoadAsync<MeshAnimationAsset>(reference.Get());
  co_await Until(*request);
  // A load cancelled in the meantime must not deliver its asset.
  if (!IsPending()) co_return;
  Asset = Cast<MeshAnimationAsset>(request->GetAsset());
  State = MeshLoadOperationState::Done;
}

FrameTask MeshLoadOperation::WaitWhilePending() {
  while (IsPending()) co_await NextFrame();
}

}  // namespace KippoEngine
