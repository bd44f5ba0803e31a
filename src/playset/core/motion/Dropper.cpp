/*
 * Lets an item fall by adding gravity to its velocity in the scene and then moving it by the
 * result.
 */
#include "playset/core/motion/Dropper.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace KippoPlayset::Core {

void Dropper::Declare(ClassBuilder& c) { c.Field("Gravity", &Dropper::m_Gravity); }

void Dropper::ApplyDropForce(IMoveable* item, Vector2 gravity) {
  if (Moveable* moveable = MoveableUtil::GetMoveable(item))
    moveable->SetVelocity(moveable->GetVelocity() + gravity);
}

void Dropper::ApplyDropper(IMoveable* item) const {
  ApplyDropForce(item, GetGravity());
  // From rest, a gravity of 0.015 moves it down 0.015 in the first step and 0.03 in the second.
  if (Moveable* moveable = MoveableUtil::GetMoveable(item)) moveable->ApplyVelocity();
}

}  // namespace KippoPlayset::Core

ENGINE_CLASS(KippoPlayset::Core::Dropper)
