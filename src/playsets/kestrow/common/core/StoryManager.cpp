/*
 * Holds the three choices of the journey and announces their changes. The setters all go through
 * Change, which raises one event before the assignment and one after it. A surplus instance
 * destroys its own object on creation, so that scenes share one story.
 */
#include "playsets/kestrow/common/core/StoryManager.h"

#include "engine/device/Device.h"
#include "playsets/kestrow/common/developer/Popup.h"
#include "touch/TouchDispatcher.h"

using namespace Engine;

namespace Kestrow::Core {

namespace {

constexpr int StoryTouchPriority = 100;

// The popups stand in a row from the top right corner; the first place is 1.
template <class E>
Popup& GetPopup(std::unique_ptr<Popup>& popup, E value, float position) {
  // The value and the position count only when the popup is made. On a screen 1000 wide, place 1
  // starts at 870 and place 2 at 740; as each is 110 wide, a gap of 20 remains.
  if (!popup)
    popup = std::make_unique<Popup>(
        value, Rect{static_cast<float>(Screen::GetWidth()) - 130 * position, 10, 110, 30});
  return *popup;
}

}  // namespace

// Defined here, where Popup is a complete type, as the unique_ptr members need it to be.
StoryManager::StoryManager() = default;
StoryManager::~StoryManager() = default;

void StoryManager::Destroy() {
  // Not by GetInstance, which would make one.
  if (auto* manager = FindComponent<StoryManager>()) Engine::Destroy(&manager->GetSceneObject());
}

void StoryManager::OnCreate() {
  // The whole scene object goes, not just this component.
  if (GetInstance() != this) Engine::Destroy(&GetSceneObject());
}

void StoryManager::OnEnable() {
  RegisterWith(KippoTouch::TouchDispatcher::GetInstance(), StoryTouchPriority, true);
}

// The template can stay out of the header because only the three setters below use it. E follows
// from the field that they pass, so one body serves all three types.
template <class E>
void StoryManager::Change(E& member, E value, const StoryEvent& willChange, const StoryEvent& didChange) {
  if (member == value) return;
  willChange.Raise(*this);
  member = value;
  didChange.Raise(*this);
}

void StoryManager::SetCharacter(CharacterType character) {
  Change(m_Character, character, OnCharacterWillChange, OnCharacterDidChange);
}

void StoryManager::SetLocation(LocationType location) {
  Change(m_Location, location, OnLocationWillChange, OnLocationDidChange);
}

void StoryManager::SetVehicle(VehicleType vehicle) {
  Change(m_Vehicle, vehicle, OnVehicleWillChange, OnVehicleDidChange);
}

// From the right, the row runs vehicle, destination, character.
Popup& StoryManager::GetVehiclePopup() { return GetPopup(m_VehiclePopup, m_Vehicle, 1); }
Popup& StoryManager::GetDestinationPopup() { return GetPopup(m_DestinationPopup, m_Location, 2); }
Popup& StoryManager::GetCharacterPopup() { return GetPopup(m_CharacterPopup, m_Character, 3); }

}  // namespace Kestrow::Core

ENGINE_CLASS(Kestrow::Core::StoryManager)
