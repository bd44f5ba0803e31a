#pragma once

#include "playset/scene/vehicles/VehicleDragger.h"
#include "playsets/vimmel/aircraft/AircraftMover.h"

namespace Vimmel::Vehicles {

// Lets a finger push an aircraft along the ground and lift it.
class AircraftDragger final : public KippoPlayset::Spots::Vehicles::VehicleDraggerBase {
 public:
  // The aircraft's next velocity: its present one while nobody holds it, and never one into the ground.
  Engine::Vector2 CalculateDragForce(bool isFloored) const;
  // Where a finger holds, or last held, the aircraft itself.
  Engine::Vector2 GetGrabPoint() const { return m_Hull->GetPosition() + m_Hull->GetGrabOffset(); }

 private:
  Engine::OnSelf<AircraftMover> m_Aircraft{this};
  Engine::OnSelf<KippoPlayset::Core::Grabbable> m_Hull{this};
};

}  // namespace Vimmel::Vehicles
