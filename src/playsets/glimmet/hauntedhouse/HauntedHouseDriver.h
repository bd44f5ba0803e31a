#pragma once

#include "engine/animation/KeyframeAnimator.h"
#include "playset/core/sockets/Socket.h"
#include "playset/core/spots/ISpotDriver.h"
#include "playsets/glimmet/hauntedhouse/LoopVehicleDriver.h"

namespace Glimmet::Spots::HauntedHouse {

// A house through which a kart loops. While somebody rides, the kart keeps rolling and the scenery haunts,
// the faster the faster it goes.
class HauntedHouseDriver final : public Engine::Component, public virtual KippoPlayset::Spots::ISpotDriver {
 public:
  static void Declare(Engine::ClassBuilder& c);

  void OnEnable() override;
  void UpdateDriver() override;

 private:
  Engine::Ref<KippoPlayset::Sockets::Socket> m_KartSocket;
  // They get the bool "Active" and the float "SpeedMultiplier".
  std::vector<Engine::Ref<Engine::KeyframeAnimator>> m_Animators;
  // Two velocities of the kart, and the multipliers that they have.
  Engine::Vector2 m_KartSpeedRange, m_AnimatorSpeedRange;
  Engine::InChildren<LoopVehicleDriver> m_LoopVehicleDriver{this};
};

}  // namespace Glimmet::Spots::HauntedHouse
