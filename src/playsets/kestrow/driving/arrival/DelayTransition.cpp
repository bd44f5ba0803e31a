/*
 * Fills a scene change with a plain wait. Create puts the transition on a fresh object and sets
 * the delay, which Run reads once it has switched that object on. The callbacks hide the content
 * of the scene that leaves and show that of the scene that enters.
 */
#include "playsets/kestrow/driving/arrival/DelayTransition.h"

#include "navigation/SceneController.h"

using namespace Engine;

namespace Kestrow::Destination {

DelayTransition& DelayTransition::Create(float delay) {
  auto& transition = SceneObject::Create("DelayTransition").AddComponent<DelayTransition>();
  transition.m_Delay = delay;
  return transition;
}

FrameTask DelayTransition::Run() {
  GetSceneObject().SetActive(true);
  co_await Seconds(m_Delay);
}

void DelayTransition::OnSceneDidTransitionOut(SceneController* controller, SceneTransition*) {
  if (GetDirection() == Directions::In) GetSceneObject().SetActive(true);
  if (controller) controller->GetContent().SetActive(false);
}

void DelayTransition::OnSceneWillTransitionIn(SceneController* controller, SceneTransition*) {
  if (GetDirection() == Directions::Out) GetSceneObject().SetActive(false);
  if (controller) controller->GetContent().SetActive(true);
}

}  // namespace Kestrow::Destination

ENGINE_CLASS(Kestrow::Destination::DelayTransition)
