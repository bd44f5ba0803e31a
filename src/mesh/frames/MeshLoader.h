#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/scene/Singleton.h"
#include "mesh/frames/MeshLoadOperation.h"

namespace KippoEngine {

// Loads the animations of async MeshAnimators, one at a time and the most urgent first, and has them freed
// when nobody holds their operations any more.
class MeshLoader final : public Engine::PersistentSingleton<MeshLoader> {
 public:
  using Operation = std::shared_ptr<MeshLoadOperation>;

  // Has all assets that nobody holds freed, after the load that is running.
  static void UnloadUnusedAssets() { UnloadUnusedAssetsFlag = true; }
  inline static Engine::PerWorld<bool> UnloadUnusedAssetsFlag{false};

  // Asking again gives the same operation: it counts as the latest request, keeps the higher priority, and
  // queues again if it was cancelled. One that found nothing is not tried again as long as it lives.
  Operation Load(const std::string& assetGuid, int priority = 0);
  // Null when nobody holds one.
  Operation Find(const std::string& assetGuid);
  void CancelAllLoadOperations();

  // Those that wait or run, and those that have just ended.
  const std::vector<Operation>& GetActiveOperations() const { return m_ActiveOperations; }
  const auto& GetCachedOperations() const { return m_CachedOperations; }
  // When set, it frees the assets in place of the engine. The loader waits for its answer.
  std::function<Engine::TaskHandle()> OnUnloadUnusedAssets;

  void OnStart() override { StartTask(ServeOperations()); }

 private:
  Engine::FrameTask ServeOperations();
  Engine::TaskHandle RunMostUrgent();
  void RemoveEndedOperations();
  Engine::TaskHandle StartCleanUp();

  std::vector<Operation> m_ActiveOperations;
  std::map<std::string, std::weak_ptr<MeshLoadOperation>> m_CachedOperations;
};

}  // namespace KippoEngine
