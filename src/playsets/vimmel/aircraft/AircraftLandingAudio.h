#pragma once

#include "playsets/vimmel/aircraft/AircraftFloorer.h"

namespace Vimmel::Vehicles {

// Plays two sounds at each landing of the aircraft above it: a bump, the louder the faster it fell, and a
// skid, the louder the faster it rolls on.
class AircraftLandingAudio final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void OnEnable() override;

 private:
  void OnLandingForce(AircraftFloorer& floorer, Engine::Vector2 force);

  Engine::Ref<Engine::SceneObject> m_ImpactAudio, m_SkidAudio;
  // The speeds at which each is softest and loudest, and the factors of its volume there.
  float m_MinImpactForce = 0, m_MaxImpactForce = 0.25f, m_MinImpactVolume = 0, m_MaxImpactVolume = 1;
  float m_MinSkidForce = 0, m_MaxSkidForce = 0.25f, m_MinSkidVolume = 0, m_MaxSkidVolume = 1;
  // See AudioUtil::GetRolloff.
  float m_VolumeFalloffDistance = 0;
  Engine::Vector2 m_VolumeFalloffOrigin;
  Engine::InParents<AircraftFloorer> m_Floorer{this};
};

}  // namespace Vimmel::Vehicles
