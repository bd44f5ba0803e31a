/*
 * Answers each landing force of the floorer with a bump and a skid. Both go the same way: a speed
 * becomes a share between its two force bounds, the share a volume between its two volume bounds,
 * and one common rolloff scales the result.
 */
#include "playsets/vimmel/aircraft/AircraftLandingAudio.h"

#include "engine/core/Fields.h"
#include "playset/core/audio/AudioUtil.h"

using namespace Engine;

namespace Vimmel::Vehicles {

void AircraftLandingAudio::Declare(ClassBuilder& c) {
  c.Field("ImpactAudio", &AircraftLandingAudio::m_ImpactAudio);
  c.Field("MinImpactForce", &AircraftLandingAudio::m_MinImpactForce);
  c.Field("MaxImpactForce", &AircraftLandingAudio::m_MaxImpactForce);
  c.Field("MinImpactVolume", &AircraftLandingAudio::m_MinImpactVolume);
  c.Field("MaxImpactVolume", &AircraftLandingAudio::m_MaxImpactVolume);
  c.Field("SkidAudio", &AircraftLandingAudio::m_SkidAudio);
  c.Field("MinSkidForce", &AircraftLandingAudio::m_MinSkidForce);
  c.Field("MaxSkidForce", &AircraftLandingAudio::m_MaxSkidForce);
  c.Field("MinSkidVolume", &AircraftLandingAudio::m_MinSkidVolume);
  c.Field("MaxSkidVolume", &AircraftLandingAudio::m_MaxSkidVolume);
  c.Field("VolumeFalloffDistance", &AircraftLandingAudio::m_VolumeFalloffDistance);
  c.Field("VolumeFalloffOrigin", &AircraftLandingAudio::m_VolumeFalloffOrigin);
}

void AircraftLandingAudio::OnEnable() {
  Subscribe<&AircraftFloorer::OnLandingForce, &AircraftLandingAudio::OnLandingForce>(m_Floorer);
}

void AircraftLandingAudio::OnLandingForce(AircraftFloorer& floorer, Vector2 force) {
  using namespace KippoPlayset::Audio::AudioUtil;
  const KippoPlayset::Core::Moveable& aircraft = *floorer.GetMoveable();
  // Just the distance in x counts here; the height of the origin is not used.
  const float rolloff =
      GetRolloff(aircraft.GetPosition().X, m_VolumeFalloffOrigin.X, m_VolumeFalloffDistance);
  // The force is as long as the fall was fast. With the default bounds a fall of 0.1 gives a share
  // of 0.4, and so a volume of 0.4 before the rolloff.
  const float impact = InverseLerp(m_MinImpactForce, m_MaxImpactForce, force.Length());
  // By now the floor has taken the downward part of the velocity, so this is the speed along the
  // ground.
  const float skid = InverseLerp(m_MinSkidForce, m_MaxSkidForce, aircraft.GetVelocity().Length());
  PlayAudio(m_ImpactAudio.Get(), rolloff * Lerp(m_MinImpactVolume, m_MaxImpactVolume, impact));
  PlayAudio(m_SkidAudio.Get(), rolloff * Lerp(m_MinSkidVolume, m_MaxSkidVolume, skid));
}

}  // namespace Vimmel::Vehicles

ENGINE_CLASS(Vimmel::Vehicles::AircraftLandingAudio)
