#pragma once

#include "playset/core/sockets/SocketPart.h"
#include "playset/scene/effects/ParallaxParticles.h"

namespace KippoPlayset::Effects {

// Plays or stops an effect when its socket takes or loses a piece.
class ParticlesOnAttach final : public Sockets::SocketPart {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void OnEnable() override;

 private:
  void OnDidAttach() { ApplyTrigger(m_ParallaxParticles.Get(), m_OnAttach); }
  void OnDidDetach() { ApplyTrigger(m_ParallaxParticles.Get(), m_OnDetach); }

  ParticleTrigger m_OnAttach = ParticleTrigger::None, m_OnDetach = ParticleTrigger::None;
  Engine::OnSelf<ParallaxParticles> m_ParallaxParticles{this};
};

}  // namespace KippoPlayset::Effects
