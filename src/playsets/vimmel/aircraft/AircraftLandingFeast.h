#pragma once

#include "playset/core/snapping/SnappingForce.h"
#include "playset/scene/effects/ParallaxParticles.h"
#include "playsets/vimmel/aircraft/AircraftFloorer.h"

namespace Vimmel::Vehicles {

// Celebrates each flight of the aircraft above it that was more than a hop: on landing, particles fly, a
// sound is played, and those aboard laugh.
class AircraftLandingFeast final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void OnEnable() override;

 private:
  void OnLandingForce(AircraftFloorer&, Engine::Vector2 force);

  Engine::Ref<Engine::SceneObject> m_Audio;
  // The least speed at which it must come down.
  float m_MinForce = 0.15f;
  Engine::OnSelf<KippoPlayset::Effects::ParallaxParticles> m_Particles{this};
  Engine::InParents<AircraftFloorer> m_Floorer{this};
  Engine::InParents<KippoPlayset::Sockets::SnappingForce> m_Seats{this};
};

}  // namespace Vimmel::Vehicles
