#pragma once

#include <algorithm>
#include <limits>

#include "playset/core/snapping/SnappingForce.h"
#include "playset/scene/effects/ParallaxParticles.h"
#include "playsets/vimmel/aircraft/AircraftFloorer.h"

namespace Vimmel::Vehicles {

// Celebrates each flight of the aircraft above it that was more than a hop, also one that ends softly: on
// landing, particles fly, a sound is played, and those aboard laugh.
class AircraftLandingFeast final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void OnEnable() override;

 private:
  void OnDidMove() { m_Top = std::max(m_Top, m_Aircraft->GetPosition().Y); }
  void OnLandingForce();

  Engine::Ref<Engine::SceneObject> m_Audio;
  // How high above the ground it must have been.
  float m_MinHeight = 1.5f;
  // The highest that it was since it last landed.
  float m_Top = std::numeric_limits<float>::lowest();
  Engine::OnSelf<KippoPlayset::Effects::ParallaxParticles> m_Particles{this};
  Engine::InParents<KippoPlayset::Core::Moveable> m_Aircraft{this};
  Engine::InParents<AircraftFloorer> m_Floorer{this};
  Engine::InParents<KippoPlayset::Sockets::SnappingForce> m_Seats{this};
};

}  // namespace Vimmel::Vehicles
