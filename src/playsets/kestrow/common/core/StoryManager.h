#pragma once

#include <memory>

#include "engine/core/Event.h"
#include "engine/scene/Singleton.h"
#include "playsets/kestrow/common/core/IStory.h"
#include "touch/ISingleTouchObserver.h"

namespace Kestrow {
class Popup;
}

namespace Kestrow::Core {

// The lazy singleton that carries the story from scene to scene, until the child leaves the playset.
class StoryManager final : public Engine::PersistentSingleton<StoryManager>,
                           public virtual IStory,
                           public virtual KippoTouch::ISingleTouchObserver {
 public:
  using StoryEvent = Engine::Event<IStory&>;

  StoryManager();
  ~StoryManager() override;

  // Ends the story. The next GetInstance starts one in which nothing is chosen.
  static void Destroy();

  // Before a change the story still has the old value, after it the new one.
  StoryEvent OnCharacterWillChange, OnCharacterDidChange;
  StoryEvent OnLocationWillChange, OnLocationDidChange;
  StoryEvent OnVehicleWillChange, OnVehicleDidChange;

  CharacterType GetCharacter() const override { return m_Character; }
  LocationType GetLocation() const override { return m_Location; }
  VehicleType GetVehicle() const override { return m_Vehicle; }
  // Setting the value that it has already raises nothing.
  void SetCharacter(CharacterType character);
  void SetLocation(LocationType location);
  void SetVehicle(VehicleType vehicle);

  // For a developer to draw. Each is made on first use, with the value of that moment.
  Popup& GetVehiclePopup();
  Popup& GetDestinationPopup();
  Popup& GetCharacterPopup();

  // It takes no touch.
  bool OnTouchBegan(KippoTouch::Touch&) override { return false; }
  void OnTouchMoved(KippoTouch::Touch&) override {}
  void OnTouchEnded(KippoTouch::Touch&) override {}
  void OnTouchCancelled(KippoTouch::Touch&) override {}

  void OnCreate() override;
  void OnEnable() override;

 private:
  template <class E>
  void Change(E& member, E value, const StoryEvent& willChange, const StoryEvent& didChange);

  CharacterType m_Character = CharacterType::Unknown;
  LocationType m_Location = LocationType::Unknown;
  VehicleType m_Vehicle = VehicleType::Unknown;
  std::unique_ptr<Popup> m_VehiclePopup, m_DestinationPopup, m_CharacterPopup;
};

}  // namespace Kestrow::Core
