#pragma once

#include "playset/collections/RefSet.h"
#include "playset/scene/rain/Raindrop.h"

namespace KippoPlayset::Effects::Rain {

// Lets drops fall down to the height of its object, where each bursts into smaller ones from its own pool. A
// RainDriver steps it.
class RainLayer final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);
  // With the point in the scene.
  Engine::Event<Engine::Vector2> OnImpact;

  // The drop becomes its child, so it pans with it.
  void Add(Raindrop& drop);
  // One step.
  void UpdateLayer();

 private:
  void Adopt(Raindrop& drop);
  void Impact(Raindrop& drop);
  void UpdateSplash(Raindrop& splash);

  // Units per step, gained in each step.
  float m_Gravity = 0.01f;
  // So many fly back with that share of the speed, less up to the deviation, and up to the spread in degrees
  // aside.
  int m_SplashDensity = 3;
  float m_SplashImpact = 0.4f, m_SplashDeviation = 0.3f;
  int m_SplashSpread = 50;
  // The share of their size that goes in each step.
  float m_SplashDecay = 0.15f;
  Engine::Ref<Engine::SceneObject> m_SplashAudio;
  Utils::Collections::RefSet<Raindrop> m_Drops, m_Splashes;
};

}  // namespace KippoPlayset::Effects::Rain
