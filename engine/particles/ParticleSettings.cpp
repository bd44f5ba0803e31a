/*
 * Binds string keys to the members of the four settings structs, one Declare for each. Files name
 * the settings by these keys, as the example at ParticleEmitter shows, so a changed string no
 * longer fits files that use the old one.
 */
#include "engine/particles/ParticleSettings.h"

namespace Engine {

void ParticleBurst::Declare(ClassBuilder& c) {
  c.Field("Time", &ParticleBurst::Time);
  c.Field("Count", &ParticleBurst::Count);
}

void ParticleEmission::Declare(ClassBuilder& c) {
  c.Field("Source", &ParticleEmission::Source);
  c.Field("Duration", &ParticleEmission::Duration);
  c.Field("Loop", &ParticleEmission::Loop);
  c.Field("Rate", &ParticleEmission::Rate);
  c.Field("Bursts", &ParticleEmission::Bursts);
  c.Field("MaxCount", &ParticleEmission::MaxCount);
}

// Lifetime, Speed, Size, Angle and Spin are ranges to draw from; Box has the same type but is a
// width and a height.
void ParticleBirth::Declare(ClassBuilder& c) {
  c.Field("Direction", &ParticleBirth::Direction);
  c.Field("Spread", &ParticleBirth::Spread);
  c.Field("Radius", &ParticleBirth::Radius);
  c.Field("Box", &ParticleBirth::Box);
  c.Field("Lifetime", &ParticleBirth::Lifetime);
  c.Field("Speed", &ParticleBirth::Speed);
  c.Field("Size", &ParticleBirth::Size);
  c.Field("Angle", &ParticleBirth::Angle);
  c.Field("Spin", &ParticleBirth::Spin);
  c.Field("Colors", &ParticleBirth::Colors);
  c.Field("Color", &ParticleBirth::Color);
  c.Field("Pictures", &ParticleBirth::Pictures);
}

// Size and Color are factors over the life here, not starting values as under the same keys in
// ParticleBirth.
void ParticleLife::Declare(ClassBuilder& c) {
  c.Field("Gravity", &ParticleLife::Gravity);
  c.Field("Drag", &ParticleLife::Drag);
  c.Field("Size", &ParticleLife::Size);
  c.Field("Color", &ParticleLife::Color);
  c.Field("FacesForward", &ParticleLife::FacesForward);
  c.Field("DiesInCollider", &ParticleLife::DiesInCollider);
}

}  // namespace Engine
