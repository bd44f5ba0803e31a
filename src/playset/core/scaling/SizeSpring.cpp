/*
 * Springs a Resizable by changing its distance velocity. ApplySpring makes one step: damping,
 * pull, then movement. ApplyForce only changes the velocity, which the next step turns into size.
 */
#include "playset/core/scaling/SizeSpring.h"

#include "engine/core/Fields.h"
#include "playset/core/springs/EnergyLimit.h"

using namespace Engine;

namespace KippoPlayset::Core {

void SizeSpring::Declare(ClassBuilder& c) {
  c.Field("Stiffness", &SizeSpring::m_Stiffness);
  c.Field("Damping", &SizeSpring::m_Damping);
  c.Field("RestOffset", &SizeSpring::m_RestOffset);
}

void SizeSpring::ApplySpring() {
  Resizable* target = GetSprung();
  if (!target) return;
  ApplyDamping(*target, m_Damping);
  ApplySpringForce(*target, m_Stiffness, m_RestOffset);
  // Comes last, so that the size moves with the velocity that this step's pull has already
  // changed.
  target->ApplyVelocity();
}

void SizeSpring::ApplyForce(Vector2 force) {
  Resizable* target = GetSprung();
  if (!target) return;
  target->ApplyForce(force);
  ApplySpringLimit(*target, m_Stiffness, m_RestOffset, GetEnergyLimit());
}

void SizeSpring::ApplyDamping(Resizable& target, float damping) {
  // A damping of 0.25 leaves 0.75 of the velocity; the clamp keeps a value above 1 from reversing
  // it.
  target.SetDistanceVelocity(target.GetDistanceVelocity() * (1 - Clamp01(damping)));
}

void SizeSpring::ApplySpringForce(Resizable& target, float stiffness, float restOffset) {
  // At distance 3 with rest offset 1, stiffness 0.1 and mass 2, the velocity loses 0.1.
  float pull = (target.GetDistance() - restOffset) * stiffness / target.GetMass();
  target.SetDistanceVelocity(target.GetDistanceVelocity() - pull);
}

void SizeSpring::ApplySpringLimit(Resizable& target, float stiffness, float restOffset, float energyLimit) {
  float velocity = target.GetDistanceVelocity();
  float energy = CalculateEnergy(target.GetDistance() - restOffset, velocity, stiffness);
  target.SetDistanceVelocity(velocity * GetEnergyLimitFactor(energy, energyLimit));
}

float SizeSpring::CalculateEnergy(float displacement, float velocity, float stiffness) {
  return GetSpringEnergy(displacement, velocity, stiffness);
}

}  // namespace KippoPlayset::Core
