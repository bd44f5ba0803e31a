/*
 * Leads a wheel's collision and a body's overlap to the same Answer, which does nothing while the
 * sound is still playing.
 */
#include "playsets/kestrow/road/stunts/Contraption.h"

#include "engine/core/Fields.h"
#include "playsets/kestrow/road/stunts/VehicleContact.h"

using namespace Engine;

namespace Kestrow::Terrain {

void Contraption::OnCollisionBegan(const Collision& collision) {
  if (VehicleContact::IsWheel(collision.Other)) Answer();
}

void Contraption::OnOverlapBegan(Collider& other) {
  if (VehicleContact::IsBody(other)) Answer();
}

void Contraption::Answer() {
  // The second wheel comes a moment later.
  if (m_Sound->IsPlaying()) return;
  // The sound is also the lock, so its length decides how soon the bounces and particles can start
  // again.
  m_Sound->Play();
  for (KippoUtils::BounceScaleBehaviour& bounce : m_Bounces) bounce.Trigger();
  for (ParticleEmitter& particles : m_Particles) particles.Play();
}

}  // namespace Kestrow::Terrain

ENGINE_CLASS(Kestrow::Terrain::Contraption)
