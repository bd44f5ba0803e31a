/*
 * Follows the aircraft's height while it moves, and at a touchdown weighs the peak against the
 * ground to decide on the feast.
 */
#include "playsets/vimmel/aircraft/AircraftLandingFeast.h"

#include <utility>

#include "engine/core/Fields.h"
#include "playset/characters/reactions/TriggerRigReaction.h"
#include "playset/core/audio/AudioUtil.h"

using namespace Engine;

namespace Vimmel::Vehicles {

void AircraftLandingFeast::Declare(ClassBuilder& c) {
  c.Field("Audio", &AircraftLandingFeast::m_Audio);
  c.Field("MinHeight", &AircraftLandingFeast::m_MinHeight);
}

void AircraftLandingFeast::OnEnable() {
  Subscribe<&KippoPlayset::Core::Moveable::OnDidMove, &AircraftLandingFeast::OnDidMove>(m_Aircraft);
  Subscribe<&AircraftFloorer::OnLandingForce, &AircraftLandingFeast::OnLandingForce>(m_Floorer);
}

void AircraftLandingFeast::OnLandingForce() {
  const float ground = m_Aircraft->GetPosition().Y;
  // The peak drops to the ground even when the flight was too low, so hops do not add up. With a
  // top of 4 and ground at 3, the 1 is below the default 1.5 and nothing plays.
  if (std::exchange(m_Top, ground) - ground < m_MinHeight) return;
  m_Particles->Play();
  KippoPlayset::Audio::AudioUtil::PlayAudio(m_Audio.Get());
  for (const KippoPlayset::Sockets::Socket& seat : m_Seats->GetSockets())
    if (auto* rider = KippoPlayset::Pieces::TriggerRigReaction::FindInstance(seat.GetFirstContent()))
      rider->TriggerFaceReaction();
}

}  // namespace Vimmel::Vehicles

ENGINE_CLASS(Vimmel::Vehicles::AircraftLandingFeast)
