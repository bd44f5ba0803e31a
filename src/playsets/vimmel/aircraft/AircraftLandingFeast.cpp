#include "playsets/vimmel/aircraft/AircraftLandingFeast.h"

#include "engine/core/Fields.h"
#include "playset/characters/reactions/TriggerRigReaction.h"
#include "playset/core/audio/AudioUtil.h"

using namespace Engine;

namespace Vimmel::Vehicles {

void AircraftLandingFeast::Declare(ClassBuilder& c) {
  c.Field("Audio", &AircraftLandingFeast::m_Audio);
  c.Field("MinForce", &AircraftLandingFeast::m_MinForce);
}

void AircraftLandingFeast::OnEnable() {
  Subscribe<&AircraftFloorer::OnLandingForce, &AircraftLandingFeast::OnLandingForce>(m_Floorer);
}

void AircraftLandingFeast::OnLandingForce(AircraftFloorer&, Vector2 force) {
  if (force.Length() < m_MinForce) return;
  m_Particles->Play();
  KippoPlayset::Audio::AudioUtil::PlayAudio(m_Audio.Get());
  for (const KippoPlayset::Sockets::Socket& seat : m_Seats->GetSockets())
    if (auto* rider = KippoPlayset::Pieces::TriggerRigReaction::FindInstance(seat.GetFirstContent()))
      rider->TriggerFaceReaction();
}

}  // namespace Vimmel::Vehicles

ENGINE_CLASS(Vimmel::Vehicles::AircraftLandingFeast)
