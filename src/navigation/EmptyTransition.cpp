/*
 * Swaps the content of two scenes without drawing anything. The In transition remembers the old
 * scene when that goes out, and hides it only after showing the new one.
 */
#include "navigation/EmptyTransition.h"

using namespace Engine;

namespace KippoNavigation {

EmptyTransition& EmptyTransition::Create() {
  return SceneObject::Create("EmptyTransition").AddComponent<EmptyTransition>();
}

void EmptyTransition::OnSceneDidTransitionOut(SceneController* sceneController, SceneTransition*) {
  if (GetDirection() != Directions::In) return;
  GetSceneObject().SetActive(true);
  // A null controller does not wipe out one that was set before.
  if (sceneController) m_PreviousSceneController = sceneController;
}

void EmptyTransition::OnSceneWillTransitionIn(SceneController* sceneController, SceneTransition*) {
  if (GetDirection() == Directions::Out) {
    // An Out transition only switches itself off.
    GetSceneObject().SetActive(false);
    return;
  }
  if (sceneController) sceneController->GetContent().SetActive(true);
  // The same scene comes back when the other one could not be loaded.
  SceneController* previous = m_PreviousSceneController.Get();
  if (previous && previous != sceneController) previous->GetContent().SetActive(false);
}

}  // namespace KippoNavigation

ENGINE_CLASS(KippoNavigation::EmptyTransition)
