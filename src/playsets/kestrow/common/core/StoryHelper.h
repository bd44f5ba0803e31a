#pragma once

#include "engine/scene/Component.h"
#include "playsets/kestrow/common/core/IStory.h"

namespace Kestrow::Core {

// Lets a scene start on its own: when it is created, it gives the story the values that are not chosen yet.
class StoryHelper final : public Engine::Component, public virtual IStory {
 public:
  static void Declare(Engine::ClassBuilder& c);

  CharacterType GetCharacter() const override { return m_Character; }
  LocationType GetLocation() const override { return m_Location; }
  VehicleType GetVehicle() const override { return m_Vehicle; }

  void OnCreate() override;

 private:
  CharacterType m_Character = CharacterType::Unknown;
  LocationType m_Location = LocationType::Unknown;
  VehicleType m_Vehicle = VehicleType::Unknown;
};

}  // namespace Kestrow::Core
