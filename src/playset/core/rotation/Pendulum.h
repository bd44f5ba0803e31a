#pragma once

#include "engine/scene/Lookup.h"
#include "playset/core/rotation/Rotatable.h"

namespace KippoPlayset::Core {

// Swings the rotatable on its object or above under gravity, until its end point hangs straight down.
class Pendulum final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  Rotatable* GetRotatable() const { return m_Rotatable.Get(); }
  // One step.
  void ApplyPendulum();

 private:
  Engine::InParents<Rotatable> m_Rotatable{this};
  // Units per step, gained in each step.
  float m_Gravity = 0;
  float m_Damping = 0;
};

}  // namespace KippoPlayset::Core
