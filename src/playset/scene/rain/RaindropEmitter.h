#pragma once

#include "playset/scene/rain/RainLayer.h"

namespace KippoPlayset::Effects::Rain {

// Lets drops of a pool fall from its place into a RainLayer, at most one in each step. A RainDriver steps it.
class RaindropEmitter final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);
  // One step.
  void UpdateEmitter();
  void OnStart() override { m_AccumulatedTime = m_InitialPhase * m_Interval; }

 private:
  void EmitRaindrop();

  Engine::Ref<Engine::SceneObject> m_Audio;
  Engine::Color m_Color;
  Engine::Ref<RaindropPool> m_Source;
  Engine::Ref<RainLayer> m_Destination;
  // Seconds between two drops, and the share of that which has passed at the start.
  float m_Interval = 0.25f, m_InitialPhase = 0;
  float m_AccumulatedTime = 0;
};

}  // namespace KippoPlayset::Effects::Rain
