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
  RotationSpring::ApplyDamping(*m_Rotatable, m_Damping);
  m_Rotatable->SetLinearVelocity(m_Rotatable->GetLinearVelocity() + Vector2(0, -m_Gravity));
  m_Rotatable->ApplyVelocity();
}

}  // namespace KippoPlayset::Core

ENGINE_CLASS(KippoPlayset::Core::Pendulum)
