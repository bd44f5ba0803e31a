#pragma once

#include "engine/scene/Component.h"
#include "navigation/ISceneTransitionObserver.h"

namespace KippoNavigation {

// Shows that the next scene is on its way. The navigator keeps it switched off below its own object; it
// switches itself on when the old scene is gone, and destroys its object once the new scene is there. While
// the screen is covered, only a camera of its own with a higher depth than the transitions' can show it.
class LoadingIndicator : public Engine::Component, public virtual ISceneTransitionObserver {
 public:
  ~LoadingIndicator() override = 0;

  // How much of the scene is loaded, from 0 to 1.
  float GetLoadProgress() const;

  void OnSceneWillTransitionOut(SceneController*, SceneTransition*) override {}
  void OnSceneDidTransitionOut(SceneController*, SceneTransition*) override {}
  void OnSceneWillTransitionIn(SceneController*, SceneTransition*) override {}
  // Destroys its object.
  void OnSceneDidTransitionIn(SceneController*, SceneTransition*) override;
};

}  // namespace KippoNavigation
