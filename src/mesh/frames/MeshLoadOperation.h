#pragma once

#include <string>

#include "engine/core/PerWorld.h"
#include "engine/scene/Component.h"
#include "mesh/frames/MeshAnimationAsset.h"

namespace KippoEngine {

enum class MeshLoadOperationState {
  // It waits for its turn.
  Unknown = 0,
  Running = 1,
  Cancelled = 2,
  Done = 3,
};

enum class MeshLoadOperationSortOrder { Descending = 0, Ascending = 1 };

// The load of one animation, shared by all who asked the MeshLoader for it. It holds the animation; when the
// last holder lets go of the operation, the loader has the animation freed.
class MeshLoadOperation final : public Engine::Referable {
 public:
  // Unless these are changed, the highest priority comes first, and within it the latest request.
  inline static Engine::PerWorld<MeshLoadOperationSortOrder> PrioritySortOrder{
      MeshLoadOperationSortOrder::Descending};
  inline static Engine::PerWorld<MeshLoadOperationSortOrder> TimestampSortOrder{
      MeshLoadOperationSortOrder::Descending};

  ~MeshLoadOperation() override;

  // Starts it, if it waits for its turn, and then answers as Wait does.
  Engine::TaskHandle Run();
  // A task that ends when the operation is done, cancelled or gone.
  Engine::TaskHandle Wait();
  // Unless it is done.
  void Cancel();
  // Below 0 when this one comes first, 0 when neither does.
  int CompareTo(const MeshLoadOperation& other) const;
  // Whether it waits for its turn or runs.
  bool IsPending() const {
    return State == MeshLoadOperationState::Unknown || State == MeshLoadOperationState::Running;
  }

  // None until it is done, and when there is no such animation.
  Engine::AssetHandle<MeshAnimationAsset> Asset;
  std::string AssetGuid;
  // Hosts its tasks.
  Engine::Ref<Engine::Component> Behaviour;
  int Priority = 0;
  MeshLoadOperationState State = MeshLoadOperationState::Unknown;
  // The real time of the last request.
  float Timestamp = 0;

 private:
  Engine::FrameTask LoadAsset();
  Engine::FrameTask WaitWhilePending();
};

}  // namespace KippoEngine
