/*
 * Turns a force into a change of the moveable's velocity in the scene, added to what it has.
 */
#include "playset/core/motion/MoveableForceApplier.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace KippoPlayset::Core {

void MoveableForceApplier::Declare(ClassBuilder& c) {
  c.Field("Moveable", &MoveableForceApplier::m_Moveable);
  c.Field("Mass", &MoveableForceApplier::m_Mass);
}

void MoveableForceApplier::ApplyForce(Vector2 force) {
  // A force of 2 on a mass of 4 adds 0.5.
  if (m_Moveable && m_Mass > 0) m_Moveable->SetVelocity(m_Moveable->GetVelocity() + force / m_Mass);
}

}  // namespace KippoPlayset::Core

ENGINE_CLASS(KippoPlayset::Core::MoveableForceApplier)
