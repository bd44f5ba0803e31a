#pragma once

#include "content/scenes/SceneReference.h"
#include "playsets/kestrow/common/core/PreloadingSceneController.h"
#include "playsets/kestrow/common/multiplexers/VehicleMultiplexer.h"

namespace Kestrow::PitStop {

// Base of the controllers of the car wash and the fuel station. It shows the story's vehicle, and preloads
// the scene to return to while the child plays.
class PitStopSceneController : public Core::PreloadingSceneController {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // Seconds without play after which the stop is left. Each stop has its own rule for that.
  float GetAutoExitTime() const { return m_AutoExitTime; }
  VehicleMultiplexer& GetVehicleMultiplexer() const { return *m_VehicleMultiplexer; }

  // Fades back to the road, once the resources are there. The answer is a task to wait for, after which
  // IsLeaving tells whether the navigator has agreed. Asking twice does no harm.
  Engine::TaskHandle NavigateToAutoExitScene();

  void OnVehicleDidChange(Core::IStory& story) override;
  void OnSceneDidTransitionIn(AnySceneController* controller, SceneTransition* transition) override;
  void OnDestroy() override;

 private:
  float m_AutoExitTime = 0;
  SceneReference m_AutoExitScene;
  Engine::InChildren<VehicleMultiplexer> m_VehicleMultiplexer{this};
};

}  // namespace Kestrow::PitStop
