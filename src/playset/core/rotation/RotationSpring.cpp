/*
 * Steps a damped spring on an angle, and trims the pushes that come through it. ApplySpring
 * changes the velocity and then turns the rotatable. ApplyForce and ApplyTorque change only the
 * velocity, which shows at the next step. The static parts take any Rotatable, and Pendulum and
 * RotationSpringTarget build on them.
 */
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
  // Damping comes first, so the pull of this step is still whole when the rotatable turns.
  ApplyDamping(*m_Rotatable, m_Damping);
  ApplySpringForce(*m_Rotatable, m_Stiffness, m_RestAngle, m_GlobalRestAngle);
  m_Rotatable->ApplyVelocity();
}

void RotationSpring::ApplyForce(Vector2 force) {
  if (!m_Rotatable) return;
  m_Rotatable->ApplyForce(force);
  // Trimmed after the push, since the limit is on the total energy and not on the single force.
  ApplyEnergyLimit();
}

void RotationSpring::ApplyTorque(float torque) {
  if (!m_Rotatable) return;
  m_Rotatable->ApplyTorque(torque);
  ApplyEnergyLimit();
}

void RotationSpring::ApplyDamping(Rotatable& rotatable, float damping) {
  // The clamp lets a damping above 1 stop the turn and not reverse it.
  rotatable.SetAngularVelocity(rotatable.GetAngularVelocity() * (1 - Clamp01(damping)));
}

float RotationSpring::GetAngle(const Rotatable& rotatable, bool isGlobal) {
  return isGlobal ? rotatable.GetGlobalDegrees() : rotatable.GetDegrees();
}

void RotationSpring::ApplySpringForce(Rotatable& rotatable, float stiffness, float restAngle, bool isGlobal) {
  // The lever's length cancels out, if it has one.
  if (rotatable.GetRadialVector() == Vector2()) return rotatable.SetAngularVelocity(0);
  // A radius of 1 gives plain radians: 10 degrees past rest at stiffness 0.1 and mass 1 adds about
  // -0.017 to the velocity.
  rotatable.ApplyTorque(-stiffness * CalculateDisplacement(GetAngle(rotatable, isGlobal), restAngle, 1));
}

void RotationSpring::ApplyEnergyLimit(Rotatable& rotatable, float stiffness, float restAngle,
                                      float energyLimit, bool isGlobal) {
  // The real length is needed here, because the energy also counts the linear speed of the end
  // point.
  float swing = CalculateDisplacement(GetAngle(rotatable, isGlobal), restAngle, rotatable.GetLength());
  float energy = CalculateEnergy(swing, rotatable.GetLinearVelocity(), stiffness);
  // Only velocity is scaled; the angle, and the energy stored in it, stays.
  rotatable.SetAngularVelocity(rotatable.GetAngularVelocity() * GetEnergyLimitFactor(energy, energyLimit));
}

void RotationSpring::ApplyEnergyLimit() {
  // Callers must have checked the rotatable, which is dereferenced here.
  ApplyEnergyLimit(*m_Rotatable, m_Stiffness, m_RestAngle, GetEnergyLimit(), m_GlobalRestAngle);
}

float RotationSpring::GetEnergyLimit() const {
  const float length = m_Rotatable ? m_Rotatable->GetLength() : 0;
  // The energy of standing still at the limit. It is worked out at each call, as the lever's
  // length can change.
  return CalculateEnergy(CalculateDisplacement(m_RotationLimit, 0, length), {}, m_Stiffness);
}

float RotationSpring::CalculateDisplacement(float angle, float restAngle, float radius) {
  // At -170 with a rest of 170, the difference of -340 wraps to 20, which is about 0.35 at radius
  // 1.
  return MathUtil::WrappedAngle(angle - restAngle) * DegreesToRadians * radius;
}

float RotationSpring::CalculateEnergy(float displacement, Vector2 velocity, float stiffness) {
  return GetSpringEnergy(displacement, velocity.Length(), stiffness);
}

}  // namespace KippoPlayset::Core

ENGINE_CLASS(KippoPlayset::Core::RotationSpring)
