#pragma once

#include "playset/core/snapping/SnappingForce.h"
#include "playset/scene/vehicles/VehicleSuspension.h"
#include "playsets/glimmet/hauntedhouse/LoopVehicleDragger.h"
#include "playsets/glimmet/hauntedhouse/LoopVehicleMover.h"

namespace Glimmet::Spots::HauntedHouse {

// The step of the kart: the drag, the move and the bounce. A piece that lands in it pushes it and makes it
// dip.
class LoopVehicleDriver final : public Engine::Component {
 public:
  float GetVelocity() const { return m_Mover->GetVelocity().X; }
  void UpdateDriver(bool isRideActive);

  void OnEnable() override;

 private:
  void OnForceAt(Engine::Vector2 force, Engine::Vector2);

  Engine::OnSelf<LoopVehicleDragger> m_Dragger{this};
  Engine::OnSelf<LoopVehicleMover> m_Mover{this};
  Engine::InChildren<KippoPlayset::Spots::Vehicles::VehicleSuspension> m_Suspension{this};
  Engine::InChildren<KippoPlayset::Sockets::SnappingForce> m_SnappingForce{this};
};

}  // namespace Glimmet::Spots::HauntedHouse
