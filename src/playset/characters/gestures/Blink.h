#pragma once

#include "engine/scene/Component.h"
#include "playset/characters/behaviours/IRigBehaviour.h"

namespace KippoPlayset::Rigs::Behaviours {

// Squeezes the eyes for a moment, every few seconds. For the states whose expressions have them open.
class Blink final : public Engine::Component, public virtual IRigBehaviour {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void UpdateBehaviour() override;
  void Deactivate() override { SetOpenness(1); }

 private:
  void SetOpenness(float openness);

  Engine::Ref<Engine::SceneObject> m_Eyes;
  float m_Speed = 1;
  // Seconds since the last blink ended.
  float m_Time = 0;
};

}  // namespace KippoPlayset::Rigs::Behaviours
