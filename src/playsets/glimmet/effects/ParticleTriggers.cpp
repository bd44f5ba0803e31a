/*
 * Plays the object's particle effect for each force that arrives, and does nothing if it has none.
 * The grab variant is registered here too.
 */
#include "playsets/glimmet/effects/ParticleTriggers.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace Glimmet::Effects {

void ParticlesOnForce::Declare(ClassBuilder& c) {
  c.Field("ParallaxParticles", &ParticlesOnForce::m_ParallaxParticles);
}

void ParticlesOnForce::ApplyForce(Vector2) {
  if (m_ParallaxParticles) m_ParallaxParticles->Play();
}

}  // namespace Glimmet::Effects

ENGINE_CLASS(Glimmet::Effects::ParticlesOnForce)
ENGINE_CLASS(Glimmet::Effects::ParticlesOnGrab)
