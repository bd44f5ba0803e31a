/*
 * Steps a pendulum: damping, then gravity, then the turn. The static parts change only the
 * velocity, so a driver that uses them has to call ApplyVelocity itself.
 */
#include "playset/core/rotation/Pendulum.h"

#include "engine/core/Fields.h"
#include "playset/core/rotation/RotationSpring.h"

using namespace Engine;

namespace KippoPlayset::Core {

void Pendulum::Declare(ClassBuilder& c) {
  c.Field("Rotatable", &Pendulum::m_Rotatable);
  c.Field("Gravity", &Pendulum::m_Gravity);
  c.Field("Damping", &Pendulum::m_Damping);
}

void Pendulum::ApplyPendulum() {
  if (!m_Rotatable) return;
  ApplyDamping(*m_Rotatable, m_Damping);
  ApplyGravity(*m_Rotatable, {0, -m_Gravity});
  m_Rotatable->ApplyVelocity();
}

void Pendulum::ApplyDamping(Rotatable& rotatable, float damping) {
  RotationSpring::ApplyDamping(rotatable, damping);
}

void Pendulum::ApplyGravity(Rotatable& rotatable, Vector2 gravity) {
  rotatable.SetLinearVelocity(rotatable.GetLinearVelocity() + gravity);
}

float Pendulum::CalculateEnergy(Vector2 gravity, Vector2 endPoint, Vector2 linearVelocity) {
  // Length plus Y is the height above the lowest point: for a length of 2 it is 0 at (0, -2), 2 at
  // (2, 0) and 4 at (0, 2).
  return gravity.Length() * (endPoint.Length() + endPoint.Y) + linearVelocity.LengthSquared() / 2;
}

}  // namespace KippoPlayset::Core

ENGINE_CLASS(KippoPlayset::Core::Pendulum)
