/*
 * Plays a sound as a wheel's contact begins if the relative speed, whatever its direction, is
 * above 3; gentler contacts stay silent.
 */
#include "playsets/kestrow/road/stunts/StuntRampAirbagBounce.h"

#include "playsets/kestrow/road/stunts/VehicleContact.h"

namespace Kestrow::Terrain {

void StuntRampAirbagBounce::OnCollisionBegan(const Engine::Collision& collision) {
  constexpr float HardSpeed = 3;
  if (VehicleContact::IsWheel(collision.Other) && collision.RelativeVelocity.Length() > HardSpeed &&
      m_AudioSet)
    m_AudioSet->Play("Bounce");
}

}  // namespace Kestrow::Terrain

ENGINE_CLASS(Kestrow::Terrain::StuntRampAirbagBounce)
