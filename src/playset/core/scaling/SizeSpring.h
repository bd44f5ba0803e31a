#pragma once

#include "playset/core/scaling/Resizable.h"
#include "playset/core/springs/ISpring.h"

namespace KippoPlayset::Core {

// Base of ScaleSpring and StretchSpring: a damped spring that pulls a size back to a rest distance. A push
// through the spring gives it no more energy than a displacement to its limit has; a limit of 0 is none.
class SizeSpring : public Engine::Component, public virtual ISpring, public virtual IForceable {
 public:
  static void Declare(Engine::ClassBuilder& c);

  Resizable* GetSprung() const override = 0;
  void SetRestOffset(float offset) { m_RestOffset = offset; }
  // That of a displacement to the limit.
  float GetEnergyLimit() const { return CalculateEnergy(m_Limit, 0, m_Stiffness); }

  void ApplySpring() override;
  void ApplyForce(Engine::Vector2 force) override;

  // Parts of a step, for drivers that combine their own. Offsets are distances in scene units.
  static void ApplyDamping(Resizable& target, float damping);
  static void ApplySpringForce(Resizable& target, float stiffness, float restOffset);
  // Takes velocity until there is no more energy than the limit; 0 is none.
  static void ApplySpringLimit(Resizable& target, float stiffness, float restOffset, float energyLimit);
  static float CalculateEnergy(float displacement, float velocity, float stiffness);

 protected:
  // In scene units.
  float m_Limit = 0;

 private:
  float m_Stiffness = 0;
  // The share of the velocity that goes in each step.
  float m_Damping = 0;
  // In scene units.
  float m_RestOffset = 0;
};

}  // namespace KippoPlayset::Core
