#pragma once

#include "engine/particles/ParticleEmitter.h"
#include "engine/scene/Lookup.h"
#include "playset/core/spots/ISpotDriver.h"
#include "playsets/glimmet/audio/OneShotAudio.h"

namespace Glimmet::Audio {

// Plays a one-shot in each step in which an emitter has more particles than in the one before.
class AudioOnParticleBirth final : public Engine::Component, public virtual KippoPlayset::Spots::ISpotDriver {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void OnEnable() override;
  void UpdateDriver() override;

 private:
  Engine::OnSelf<OneShotAudio> m_OneShotAudio{this};
  Engine::OnSelf<Engine::ParticleEmitter> m_ParticleSystem{this};
  size_t m_NumParticles = 0;
};

}  // namespace Glimmet::Audio
