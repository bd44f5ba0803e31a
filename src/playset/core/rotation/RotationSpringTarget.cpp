/*
 * Steps a spring whose rest angle follows from where this object and the pivot are. It borrows the
 * parts of RotationSpring without its energy limit.
 */
#include "playset/core/rotation/RotationSpringTarget.h"

#include "engine/core/Fields.h"
#include "engine/scene/Transform.h"
#include "playset/core/rotation/RotationSpring.h"

using namespace Engine;

namespace KippoPlayset::Rotation {

void RotationSpringTarget::Declare(ClassBuilder& c) {
  c.Field("Rotatable", &RotationSpringTarget::m_Rotatable);
  c.Field("Stiffness", &RotationSpringTarget::m_Stiffness);
  c.Field("Damping", &RotationSpringTarget::m_Damping);
}

void RotationSpringTarget::UpdateTarget() {
  if (!m_Rotatable) return;
  // Runs from this object to the pivot: with the pivot 2 units straight above, the rest angle is
  // 90 degrees.
  Vector2 away = m_Rotatable->GetPosition() - GetTransform().GetPosition().XY();
  Core::RotationSpring::ApplyDamping(*m_Rotatable, m_Damping);
  Core::RotationSpring::ApplySpringForce(*m_Rotatable, m_Stiffness,
                                         std::atan2(away.Y, away.X) * RadiansToDegrees, false);
  m_Rotatable->ApplyVelocity();
}

}  // namespace KippoPlayset::Rotation

ENGINE_CLASS(KippoPlayset::Rotation::RotationSpringTarget)
