#pragma once

#include "navigation/SceneController.h"
#include "navigation/SceneTransition.h"

namespace KippoNavigation {

// Changes scenes without any effect. The old scene stays on screen until the new one is there.
class EmptyTransition final : public SceneTransition {
 public:
  static EmptyTransition& Create();

  // The scene that was on screen before.
  SceneController* GetPreviousSceneController() const { return m_PreviousSceneController.Get(); }
  void SetPreviousSceneController(SceneController* controller) { m_PreviousSceneController = controller; }

  void OnSceneDidTransitionOut(SceneController* sceneController, SceneTransition* transition) override;
  void OnSceneWillTransitionIn(SceneController* sceneController, SceneTransition* transition) override;

 private:
  Engine::Ref<SceneController> m_PreviousSceneController;
};

}  // namespace KippoNavigation
