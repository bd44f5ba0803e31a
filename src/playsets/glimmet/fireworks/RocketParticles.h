#pragma once

#include "playsets/glimmet/audio/OneShotAudio.h"
#include "playsets/glimmet/fireworks/FireworksDriver.h"

// The components beside the emitter of a firework's rockets.
namespace Glimmet::Spots::Fireworks {

// Gives the emitter the colliders of the FireworksDriver above it, as they come.
class FireworksTriggerInitializer final : public Engine::Component {
 public:
  // Seconds for which it looks for the driver.
  static constexpr float MAX_WAIT = 0.5f;

  void OnEnable() override { StartTask(FindDriver()); }
  void OnDisable() override { StopAllTasks(); }

 private:
  Engine::FrameTask FindDriver();
  void RefreshTriggers();

  Engine::InParents<FireworksDriver> m_FireworksDriver{this};
  Engine::OnSelf<Engine::ParticleEmitter> m_ParticleSystem{this};
};

// An effect that is played at a point of the scene.
class FireworksParallaxParticles final : public KippoPlayset::Effects::ParallaxEffect {
 public:
  void Play(Engine::Vector2 position);
};

// Bursts where a particle meets a collider, and then not again for a while.
class MultipleSubemitterOnTrigger final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void OnEnable() override;

 private:
  void OnParticleTrigger(std::span<const Engine::Particle> inside);

  Engine::Ref<FireworksParallaxParticles> m_Subemitter;
  Engine::Ref<Audio::OneShotAudio> m_ParticleBirthAudio;
  // In seconds.
  float m_Cooldown = 0;
  Engine::OnSelf<Engine::ParticleEmitter> m_ParticleSystem{this};
  float m_TimeOfNextBurst = 0;
};

// Keeps the box on its object about the particles, so that a finger on them does not touch the moon behind
// them: it is for the BlockerLayer of a VisibleTouchArea, or the blocker of a BlockablePassiveTouchSensor.
// The object must be turned by 90 degrees: the box's x runs along the scene's y.
class ParticleSunblocker final : public Engine::Component {
 public:
  static constexpr float SIZE_INCREASE = 1.5f;

  static void Declare(Engine::ClassBuilder& c);
  void OnFrame() override;

 private:
  Engine::OnSelf<Engine::BoxCollider> m_Collider{this};
  Engine::OnSelf<Engine::ParticleEmitter> m_Renderer{this};
  // How much farther it reaches on each side.
  float m_Margin = 0;
};

}  // namespace Glimmet::Spots::Fireworks
