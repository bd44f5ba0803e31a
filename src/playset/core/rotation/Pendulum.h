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

  // Parts of a step, for drivers that combine their own.
  static void ApplyDamping(Rotatable& rotatable, float damping);
  // Only what pulls along the swing has an effect.
  static void ApplyGravity(Rotatable& rotatable, Engine::Vector2 gravity);
  // Of height and motion together. The end point is seen from the pivot; hanging straight down has no height.
  static float CalculateEnergy(Engine::Vector2 gravity, Engine::Vector2 endPoint,
                               Engine::Vector2 linearVelocity);

 private:
  Engine::InParents<Rotatable> m_Rotatable{this};
  // Units per step, gained in each step.
  float m_Gravity = 0;
  float m_Damping = 0;
};

}  // namespace KippoPlayset::Core
