#pragma once

#include "playset/core/grabbing/Grabbable.h"
#include "playset/core/sockets/Socket.h"
#include "playset/core/spots/ISpotDriver.h"
#include "playsets/vimmel/aircraft/AircraftPropeller.h"

namespace Vimmel::Vehicles {

// Spins a propeller up while a grabbable is held or a socket is taken, and lets it run down afterwards. Each
// of the three may be missing.
class AircraftPropellerDriver final : public Engine::Component,
                                      public virtual KippoPlayset::Spots::ISpotDriver {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void OnEnable() override;
  void UpdateDriver() override;

 private:
  Engine::Ref<AircraftPropeller> m_Propeller;
  Engine::Ref<KippoPlayset::Core::Grabbable> m_Grabbable;
  Engine::Ref<KippoPlayset::Sockets::Socket> m_Socket;
  // The torque of each step, and the share of the speed that goes in it.
  float m_Throttle = 0, m_Friction = 0;
};

}  // namespace Vimmel::Vehicles
