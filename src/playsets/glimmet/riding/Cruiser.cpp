/*
 * Does the sums for a ride that moves by itself or under a finger; the derived class decides when
 * each applies.
 */
#include "playsets/glimmet/riding/Cruiser.h"

#include "engine/core/Fields.h"

using namespace Engine;
using namespace KippoPlayset::Core;

namespace Glimmet::Spots {

void Cruiser::Declare(ClassBuilder& c) {
  c.Field("TopSpeed", &Cruiser::m_TopSpeed);
  c.Field("StartingSpeed", &Cruiser::m_StartingSpeed);
  c.Field("Direction", &Cruiser::m_Direction);
  c.Field("Friction", &Cruiser::m_Friction);
  c.Field("DragStiffness", &Cruiser::m_DragStiffness);
}

// With a top speed of 0.5 and a friction of 0.1, a running ride goes from 0.6 to 0.54, and from
// 0.4 to 0.44.
void Cruiser::ApplyFriction(Moveable& moveable, bool isRunning) const {
  Vector2 velocity = moveable.GetLocalVelocity();
  float excess = velocity.Length() - (isRunning ? m_TopSpeed : 0);
  if (excess != 0) moveable.SetLocalVelocity(velocity * (1 - Sign(excess) * Clamp01(m_Friction)));
}

// Taking off the grab offset keeps the grip where it was, so a still finger pulls nothing.
Vector2 Cruiser::GetDrag(const Grabbable& handle, const Moveable& held) const {
  return m_DragStiffness * (handle.GetTouchPosition() - handle.GetGrabOffset() - held.GetPosition());
}

void Cruiser::NoteDirection(float speed) {
  if (speed != 0) m_Direction = Sign(speed);
}

}  // namespace Glimmet::Spots
