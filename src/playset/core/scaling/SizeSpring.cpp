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
  float pull = (target->GetDistance() - m_RestOffset) * m_Stiffness / target->GetMass();
  target->SetDistanceVelocity(target->GetDistanceVelocity() * (1 - Clamp01(m_Damping)) - pull);
  target->ApplyVelocity();
}

void SizeSpring::ApplyForce(Vector2 force) {
  Resizable* target = GetSprung();
  if (!target) return;
  target->ApplyForce(force);
  float velocity = target->GetDistanceVelocity();
  target->SetDistanceVelocity(
      velocity * GetEnergyLimitFactor(m_Stiffness, target->GetDistance() - m_RestOffset, velocity, m_Limit));
}

}  // namespace KippoPlayset::Core
