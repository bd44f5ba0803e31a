#pragma once

#include "playset/core/spots/ISpotDriver.h"
#include "playset/scene/vehicles/VehicleDragger.h"
#include "playset/scene/vehicles/VehiclePipeDriver.h"

namespace KippoPlayset::Spots::Vehicles {

// The step of a vehicle on a track: the drag, the move, the bounce, and its pipes. A piece that lands in one
// of the sockets of its SnappingForce pushes it along and makes it dip.
class VehicleDriver final : public Engine::Component, public virtual ISpotDriver {
 public:
  void OnEnable() override;
  void UpdateDriver() override;

 private:
  void OnForceAt(Engine::Vector2 force, Engine::Vector2);

  Engine::OnSelf<VehicleDragger> m_Dragger{this};
  Engine::OnSelf<VehicleMover> m_Mover{this};
  Engine::InChildren<VehicleSuspension> m_Suspension{this};
  Engine::InChildren<Sockets::SnappingForce> m_SnappingForce{this};
  Engine::AllInChildren<VehiclePipeDriver> m_Pipes{this};
};

}  // namespace KippoPlayset::Spots::Vehicles
