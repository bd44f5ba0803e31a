/*
 * Keeps the objects below in step with the fuel of the story's vehicle. OnEnable subscribes to
 * changes of vehicle and applies the present one at once, since the subscription tells only of
 * later ones.
 */
#include "playsets/kestrow/pitstop/fuel/FuelTypeMultiplexer.h"

#include "playsets/kestrow/common/core/StoryManager.h"

using namespace Engine;
using Kestrow::Core::StoryManager;

namespace Kestrow::PitStop::Fuel {

void FuelTypeMultiplexer::OnEnable() {
  StoryManager* story = StoryManager::GetInstance();
  if (!story) return;
  Subscribe<&StoryManager::OnVehicleDidChange, &FuelTypeMultiplexer::OnVehicleDidChange>(story);
  OnVehicleDidChange(*story);
}

void FuelTypeMultiplexer::OnVehicleDidChange(Core::IStory& story) {
  if (!m_Vehicles) return;
  // A vehicle that is not found leaves the objects as they are.
  if (const IVehicle* vehicle = m_Vehicles->Find(story.GetVehicle())) SetFuelType(vehicle->GetFuelType());
}

void FuelTypeMultiplexer::SetFuelType(FuelType type) {
  SceneObject* chosen = nullptr;
  for (IFuelType* part : GetComponentsInChildren<IFuelType>(true)) {
    SceneObject& object = dynamic_cast<Component&>(*part).GetSceneObject();
    if (part->GetFuelType() == type) chosen = &object;
    // The chosen object comes on only after the loop, or a second part on it with another fuel
    // would hide it again. Without a match, all stay hidden.
    object.SetActive(false);
  }
  if (chosen) chosen->SetActive(true);
}

}  // namespace Kestrow::PitStop::Fuel

ENGINE_CLASS(Kestrow::PitStop::Fuel::FuelTypeMultiplexer)
ENGINE_CLASS(Kestrow::PitStop::Fuel::FuelNozzleMultiplexer)
