#pragma once

#include "engine/scene/Lookup.h"
#include "navigation/IPausableSceneController.h"
#include "navigation/SceneController.h"

namespace KippoPlayset::Panning {
class PanController;
}
namespace KippoPlayset::Stagings {
class StagingController;
}

namespace KippoPlayset::Scene {

// The controller of a scene with pieces, and its game loop. Nothing there steps by itself: once a frame,
// after all touches, this steps the opening, the rigs, the spots, the sockets and the pan, in that order.
// What the scene lacks is skipped. It also fades the music, shows the home button below it and makes that
// lead to the hub.
class PlaysetSceneController : public KippoNavigation::SceneController,
                               public virtual KippoNavigation::IPausableSceneController {
 public:
  static void Declare(Engine::ClassBuilder& c);

  bool IsPaused() const override { return m_IsPaused; }
  void SetPaused(bool isPaused) override { m_IsPaused = isPaused; }
  // Nothing happens while the way is not open.
  void OnHomeButtonClick();

  void OnCreate() override;
  void OnLateFrame() override;
  void OnDestroy() override;
  void OnSceneWillTransitionIn(SceneController*, KippoNavigation::SceneTransition*) override;
  void OnSceneDidTransitionIn(SceneController*, KippoNavigation::SceneTransition*) override;

 private:
  void Step();

  Engine::InChildren<Panning::PanController> m_PanController{this};
  Engine::InChildren<Stagings::StagingController> m_StagingController{this};
  bool m_IsPaused = false;
};

}  // namespace KippoPlayset::Scene
