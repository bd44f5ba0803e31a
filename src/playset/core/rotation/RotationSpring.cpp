#include "playset/core/rotation/RotationSpring.h"

#include "engine/core/Fields.h"
#include "playset/core/springs/EnergyLimit.h"
#include "utils/math/MathUtil.h"

using namespace Engine;
using KippoUtils::MathUtil;

namespace KippoPlayset::Core {

void RotationSpring::Declare(ClassBuilder& c) {
  c.Field("Rotatable", &RotationSpring::m_Rotatable);
  c.Field("Stiffness", &RotationSpring::m_Stiffness);
  c.Field("Damping", &RotationSpring::m_Damping);
  c.Field("RestAngle", &RotationSpring::m_RestAngle);
  c.Field("RotationLimit", &RotationSpring::m_RotationLimit);
  c.Field("GlobalRestAngle", &RotationSpring::m_GlobalRestAngle);
}

void RotationSpring::SnapToRest() {
  if (!m_Rotatable) return;
  m_Rotatable->SetAngularVelocity(0);
  m_Rotatable->SetDegrees(m_RestAngle);
}

void RotationSpring::ApplySpring() {
  if (!m_Rotatable) return;
  ApplyDamping(*m_Rotatable, m_Damping);
  ApplySpringForce(*m_Rotatable, m_Stiffness, m_RestAngle, m_GlobalRestAngle);
  m_Rotatable->ApplyVelocity();
}

void RotationSpring::ApplyForce(Vector2 force) {
  if (!m_Rotatable) return;
  m_Rotatable->ApplyForce(force);
  ApplyEnergyLimit();
}

void RotationSpring::ApplyTorque(float torque) {
  if (!m_Rotatable) return;
  m_Rotatable->ApplyTorque(torque);
  ApplyEnergyLimit();
}

void RotationSpring::ApplyDamping(Rotatable& rotatable, float damping) {
  rotatable.SetAngularVelocity(rotatable.GetAngularVelocity() * (1 - Clamp01(damping)));
}

float RotationSpring::GetSwing(const Rotatable& rotatable, float restAngle, bool isGlobal) {
  float angle = isGlobal ? rotatable.GetGlobalDegrees() : rotatable.GetDegrees();
  return MathUtil::WrappedAngle(angle - restAngle) * DegreesToRadians;
}

void RotationSpring::ApplySpringForce(Rotatable& rotatable, float stiffness, float restAngle, bool isGlobal) {
  // The lever's length cancels out, if it has one.
  if (rotatable.GetRadialVector() == Vector2()) return rotatable.SetAngularVelocity(0);
  rotatable.ApplyTorque(-stiffness * GetSwing(rotatable, restAngle, isGlobal));
}

void RotationSpring::ApplyEnergyLimit() {
  float length = m_Rotatable->GetLength(), velocity = m_Rotatable->GetAngularVelocity();
  float swing = GetSwing(*m_Rotatable, m_RestAngle, m_GlobalRestAngle);
  float limit = MathUtil::WrappedAngle(m_RotationLimit) * DegreesToRadians;
  m_Rotatable->SetAngularVelocity(
      velocity * GetEnergyLimitFactor(m_Stiffness, swing * length, velocity * length, limit * length));
}

}  // namespace KippoPlayset::Core

ENGINE_CLASS(KippoPlayset::Core::RotationSpring)
