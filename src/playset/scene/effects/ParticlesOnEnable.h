#pragma once

#include "playset/scene/effects/ParallaxParticles.h"

namespace KippoPlayset::Effects {

// Plays, pauses or stops an effect when it is enabled, and when it is disabled.
class ParticlesOnEnable final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);
  // If set, the next enabling does nothing.
  void SetUnarmed(bool isUnarmed) { m_Unarmed = isUnarmed; }
  void OnEnable() override;
  void OnDisable() override;

 private:
  ParticleTrigger m_TriggerOnEnable = ParticleTrigger::None, m_TriggerOnDisable = ParticleTrigger::None;
  Engine::OnSelf<ParallaxParticles> m_ParallaxParticles{this};
  bool m_Unarmed = false;
};

}  // namespace KippoPlayset::Effects
