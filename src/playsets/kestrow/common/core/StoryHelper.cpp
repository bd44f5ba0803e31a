/*
 * Fills the gaps in the story from the fields of a component in the scene.
 */
#include "playsets/kestrow/common/core/StoryHelper.h"

#include "playsets/kestrow/common/core/StoryManager.h"

namespace Kestrow::Core {

void StoryHelper::Declare(Engine::ClassBuilder& c) {
  c.Field("Character", &StoryHelper::m_Character);
  c.Field("Location", &StoryHelper::m_Location);
  c.Field("Vehicle", &StoryHelper::m_Vehicle);
}

void StoryHelper::OnCreate() {
  StoryManager* story = StoryManager::GetInstance();
  if (!story) return;
  // Each choice is tested by itself: if the story has Egypt but no vehicle, a helper with Japan
  // and Tractor leaves Egypt and sets Tractor. A helper's own Unknown changes nothing.
  if (story->GetCharacter() == CharacterType::Unknown) story->SetCharacter(m_Character);
  if (story->GetLocation() == LocationType::Unknown) story->SetLocation(m_Location);
  if (story->GetVehicle() == VehicleType::Unknown) story->SetVehicle(m_Vehicle);
}

}  // namespace Kestrow::Core

ENGINE_CLASS(Kestrow::Core::StoryHelper)
