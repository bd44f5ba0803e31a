#pragma once

#include "content/resources/ResourceReference.h"
#include "content/scenes/SceneReference.h"
#include "playsets/kestrow/common/core/SceneController.h"
#include "playsets/kestrow/common/multiplexers/VehicleMultiplexer.h"

namespace Kestrow::PitStop {

// Base of the controllers of the car wash and the fuel station. It shows the story's vehicle, and preloads
// the scene to return to while the child plays.
class PitStopSceneController : public Core::SceneController {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // Seconds without play after which the stop is left. Each stop has its own rule for that.
  float GetAutoExitTime() const { return m_AutoExitTime; }
  VehicleMultiplexer& GetVehicleMultiplexer() const { return *m_VehicleMultiplexer; }

  // Fades back to the road, once the resources are there. The answer is a task to wait for, after which
  // IsLeaving tells whether the navigator has agreed. Asking twice does no harm.
  Engine::TaskHandle NavigateToAutoExitScene();
  bool IsLeaving() const { return m_IsLeaving; }

  void OnVehicleDidChange(Core::IStory& story) override;
  void OnSceneDidTransitionIn(AnySceneController* controller, SceneTransition* transition) override;
  void OnDestroy() override;

 private:
  Engine::FrameTask PreloadHackAsync(bool navigate);

  float m_AutoExitTime = 0;
  SceneReference m_AutoExitScene;
  std::vector<Engine::AssetHandle<KippoCore::Resources::ResourceReference>> m_HackPreloadResources;
  Engine::InChildren<VehicleMultiplexer> m_VehicleMultiplexer{this};
  Engine::TaskHandle m_PreloadTask;
  bool m_IsLeaving = false;
};

}  // namespace Kestrow::PitStop
