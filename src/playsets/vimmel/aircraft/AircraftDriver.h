#pragma once

#include "playset/core/snapping/SnappingForce.h"
#include "playset/core/spots/ISpotDriver.h"
#include "playsets/vimmel/aircraft/AircraftFloorer.h"
#include "playsets/vimmel/aircraft/AircraftSuspension.h"
#include "playsets/vimmel/aircraft/AircraftSuspensionDragger.h"

namespace Vimmel::Vehicles {

// The step of an aircraft, whose components lie on its object: templates/vimmel/aircraft/aircraft.yaml puts
// them together. What sits in the sockets of its SnappingForce weighs on the body, and kicks it on arrival.
class AircraftDriver final : public Engine::Component, public virtual KippoPlayset::Spots::ISpotDriver {
 public:
  void OnEnable() override;
  void UpdateDriver() override;

 private:
  void OnForceAtSocket(Engine::Vector2 force, KippoPlayset::Sockets::Socket& socket);

  Engine::OnSelf<AircraftDragger> m_Dragger{this};
  Engine::OnSelf<AircraftFloorer> m_Floorer{this};
  Engine::OnSelf<AircraftMover> m_Mover{this};
  Engine::OnSelf<AircraftSuspension> m_Suspension{this};
  Engine::OnSelf<AircraftSuspensionDragger> m_SuspensionDragger{this};
  Engine::OnSelf<KippoPlayset::Sockets::SnappingForce> m_SnappingForce{this};
};

}  // namespace Vimmel::Vehicles
