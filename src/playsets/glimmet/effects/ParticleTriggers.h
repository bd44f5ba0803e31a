#pragma once

#include "playset/core/motion/IForceable.h"
#include "playset/scene/effects/ParticlesOnGrab.h"

namespace Glimmet::Effects {

// A sink that plays an effect, whatever the force.
class ParticlesOnForce final : public Engine::Component, public virtual KippoPlayset::Core::IForceable {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void ApplyForce(Engine::Vector2) override;

 private:
  Engine::OnSelf<KippoPlayset::Effects::ParallaxParticles> m_ParallaxParticles{this};
};

// Answers each release, also while another finger still holds.
class ParticlesOnGrab final : public KippoPlayset::Effects::GrabParticles {
  bool WaitsForLastFinger() const override { return false; }
};

}  // namespace Glimmet::Effects
