#pragma once

namespace KippoNavigation {

class SceneController;
class SceneTransition;

// Is told when one scene leaves the screen and another one comes. The controller is that of the scene
// concerned, the transition the one that covers or uncovers it; either may be null. See SceneNavigator for
// the order.
class ISceneTransitionObserver {
 public:
  virtual ~ISceneTransitionObserver() = default;
  virtual void OnSceneWillTransitionOut(SceneController* sceneController, SceneTransition* transition) = 0;
  virtual void OnSceneDidTransitionOut(SceneController* sceneController, SceneTransition* transition) = 0;
  virtual void OnSceneWillTransitionIn(SceneController* sceneController, SceneTransition* transition) = 0;
  virtual void OnSceneDidTransitionIn(SceneController* sceneController, SceneTransition* transition) = 0;
};

}  // namespace KippoNavigation
