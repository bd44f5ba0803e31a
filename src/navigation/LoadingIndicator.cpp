/*
 * Reads its progress from the navigator, 0 if there is none, and removes itself when the new scene
 * is in.
 */
#include "navigation/LoadingIndicator.h"

#include "navigation/SceneNavigator.h"

namespace KippoNavigation {

// Though pure virtual, it needs a body, as derived destructors call it.
LoadingIndicator::~LoadingIndicator() = default;

float LoadingIndicator::GetLoadProgress() const {
  const SceneNavigator* navigator = SceneNavigator::GetInstance();
  return navigator ? navigator->GetTargetSceneLoadProgress() : 0;
}

void LoadingIndicator::OnSceneDidTransitionIn(SceneController*, SceneTransition*) {
  Engine::Destroy(&GetSceneObject());
}

}  // namespace KippoNavigation
