#pragma once

#include "engine/assets/AssetHandle.h"
#include "engine/particles/ParticleEmitter.h"
#include "playset/core/parallax/ParallaxTransform.h"
#include "playset/core/sockets/Socketable.h"

namespace KippoPlayset::Effects {

// Base of the particle effects in a scene that pans. Each Play makes a copy of a template here, in front of
// all else on its Layer; the copy goes when its last particle has died. Particles, also those of
// sub-emitters, move with the nearest ParallaxTransform above, and not with this object. Its object and the
// template both need a Layer.
//
//   KippoPlayset.Effects.ParallaxParticles: {ParticleSystem: templates/playset/effects/sparkle.yaml}
class ParallaxEffect : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // The template, and the copy that was played last; both may be null.
  Engine::ParticleEmitter* GetParticleSystem() const { return m_ParticleSystem.Get(); }
  Engine::ParticleEmitter* GetCurrentSystem() const { return m_CurrentSystem.Get(); }

  // The last copy is stopped first. Nothing is played while it is off.
  void Play();
  // The living particles finish.
  void Stop();
  void Pause();
  // When what carries it leaves that socket: the living particles stay behind.
  void OnUnsocketed(Sockets::Socket& socket, Sockets::Socketable&);

 protected:
  Engine::ParticleEmitter* NewParticles();

  Engine::AssetHandle<Engine::ParticleEmitter> m_ParticleSystem;
  // For when there is no ParallaxTransform above.
  Engine::Ref<Parallax::ParallaxTransform> m_DefaultParallaxSpace;
  Engine::Ref<Engine::ParticleEmitter> m_CurrentSystem;
};

// One that a piece may carry.
class ParallaxParticles final : public ParallaxEffect {
 public:
  static void Declare(Engine::ClassBuilder& c);
  // Takes another's effect, to be carried by that piece. Call it before it is enabled.
  void Imitate(const ParallaxParticles& other, Sockets::Socketable& piece);
  void OnEnable() override;

 private:
  void OnDidAttach();

  // If set: when that piece changes sockets its particles stay behind, and the rest of the effect goes with
  // it.
  Engine::Ref<Sockets::Socketable> m_Socketable;
};

// What an event does to an effect.
enum class ParticleTrigger { None, Play, Pause, Stop };
// Null is left alone.
void ApplyTrigger(ParallaxParticles* particles, ParticleTrigger trigger);

}  // namespace KippoPlayset::Effects

template <>
struct Engine::EnumNames<KippoPlayset::Effects::ParticleTrigger> {
  using Kind = KippoPlayset::Effects::ParticleTrigger;
  static constexpr std::pair<std::string_view, Kind> Values[] = {
      {"None", Kind::None}, {"Play", Kind::Play}, {"Pause", Kind::Pause}, {"Stop", Kind::Stop}};
};
