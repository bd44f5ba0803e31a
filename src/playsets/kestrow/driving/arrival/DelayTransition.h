#pragma once

#include "navigation/SceneTransition.h"

namespace Kestrow::Destination {

// A scene transition that draws nothing, and only waits.
class DelayTransition final : public KippoNavigation::SceneTransition {
 public:
  using SceneController = KippoNavigation::SceneController;

  // In seconds.
  static DelayTransition& Create(float delay);

  Engine::FrameTask Run() override;
  void OnSceneDidTransitionOut(SceneController* controller, SceneTransition*) override;
  void OnSceneWillTransitionIn(SceneController* controller, SceneTransition*) override;

 private:
  float m_Delay = 0;
};

}  // namespace Kestrow::Destination
