/*
 * Sends one trigger to an effect on enabling and another on disabling.
 */
#include "playset/scene/effects/ParticlesOnEnable.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace KippoPlayset::Effects {

void ParticlesOnEnable::Declare(ClassBuilder& c) {
  c.Field("TriggerOnEnable", &ParticlesOnEnable::m_TriggerOnEnable);
  c.Field("TriggerOnDisable", &ParticlesOnEnable::m_TriggerOnDisable);
  c.Field("ParallaxParticles", &ParticlesOnEnable::m_ParallaxParticles);
  c.Field("Unarmed", &ParticlesOnEnable::m_Unarmed);
}

void ParticlesOnEnable::OnEnable() {
  // Each enabling leaves the flag set and OnDisable clears it, so SetUnarmed skips one enabling at
  // most.
  if (!std::exchange(m_Unarmed, true)) ApplyTrigger(m_ParallaxParticles.Get(), m_TriggerOnEnable);
}

void ParticlesOnEnable::OnDisable() {
  m_Unarmed = false;
  // This is sent even if the enabling before it was skipped.
  ApplyTrigger(m_ParallaxParticles.Get(), m_TriggerOnDisable);
}

}  // namespace KippoPlayset::Effects

ENGINE_CLASS(KippoPlayset::Effects::ParticlesOnEnable)
