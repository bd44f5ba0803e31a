/*
 * Moves an item by a share of the way that it lags behind the finger, and shrinks its grab offset
 * according to its speed. DecayGrabOffset goes by the velocity that it finds, which after
 * ApplyDragger is that of the latest drag step.
 */
#include "playset/core/grabbing/Dragger.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace KippoPlayset::Core {

void Dragger::Declare(ClassBuilder& c) {
  c.Field("Stiffness", &Dragger::m_Stiffness);
  c.Field("GrabOffsetDecayRate", &Dragger::m_GrabOffsetDecayRate);
}

Vector2 Dragger::CalculateDragVelocity(IDraggable* item, float stiffness) {
  const Grabbable* grabbable = GrabbableUtil::GetGrabbable(item);
  if (!grabbable) return {};
  // With a stiffness of 0.25, an item 4 behind a resting finger moves 1, then 0.75. The clamp
  // keeps it from overshooting.
  return Clamp01(stiffness) *
         (grabbable->GetTouchPosition() - grabbable->GetPosition() - grabbable->GetGrabOffset());
}

void Dragger::ApplyDragger(IDraggable* item) const {
  Moveable* moveable = MoveableUtil::GetMoveable(item);
  if (!moveable) return;
  moveable->SetVelocity(CalculateDragVelocity(item, m_Stiffness));
  moveable->ApplyVelocity();
}

void Dragger::DecayGrabOffset(IDraggable* item) const {
  Grabbable* grabbable = GrabbableUtil::GetGrabbable(item);
  const Moveable* moveable = MoveableUtil::GetMoveable(item);
  if (!grabbable || !moveable) return;
  // At speed 2 and rate 0.1 the offset loses a fifth, and at rest nothing. Without the clamp a
  // fast drag would turn the offset round.
  float decay = Clamp01(moveable->GetVelocity().Length() * m_GrabOffsetDecayRate);
  grabbable->SetGrabOffset(grabbable->GetGrabOffset() * (1 - decay));
}

}  // namespace KippoPlayset::Core

ENGINE_CLASS(KippoPlayset::Core::Dragger)
