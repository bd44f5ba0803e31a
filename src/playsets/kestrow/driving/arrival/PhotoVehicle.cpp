/*
 * Whenever it is enabled, compares the children's names with that of the story's vehicle and
 * switches them on or off; without a story manager they stay as they are.
 */
#include "playsets/kestrow/driving/arrival/PhotoVehicle.h"

#include "playsets/kestrow/common/core/StoryManager.h"

namespace Kestrow::Destination {

void PhotoVehicle::OnEnable() {
  const auto* story = Core::StoryManager::GetInstance();
  if (!story) return;
  for (size_t i = 0; i < GetSceneObject().GetChildCount(); ++i) {
    Engine::SceneObject& vehicle = GetSceneObject().GetChild(i);
    vehicle.SetActive(vehicle.GetName() == GetValueName(story->GetVehicle()));
  }
}

}  // namespace Kestrow::Destination

ENGINE_CLASS(Kestrow::Destination::PhotoVehicle)
