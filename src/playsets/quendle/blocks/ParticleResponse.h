#pragma once

#include "engine/particles/ParticleEmitter.h"
#include "playsets/quendle/blocks/MessageResponder.h"

namespace Quendle::Blocks {

// Plays and stops the particles on its object, or those that the file names.
class ParticleResponse final : public MessageResponder {
 public:
  static void Declare(Engine::ClassBuilder& c);

 private:
  bool IsOn() const override { return m_ParticleSystem && m_ParticleSystem->IsPlaying(); }
  void SetOn(bool isOn) override;

  Engine::OnSelf<Engine::ParticleEmitter> m_ParticleSystem{this};
};

}  // namespace Quendle::Blocks
