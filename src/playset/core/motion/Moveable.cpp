/*
 * Moves an object within its parent's space and reports the change to the moveables below it. The
 * setters for position end in SetLocalPosition and those for velocity in SetLocalVelocity; there
 * the change is turned into scene space and handed to Notify, which walks down the tree that
 * RefreshParent keeps.
 */
#include "playset/core/motion/Moveable.h"

#include "engine/scene/Transform.h"

using namespace Engine;

namespace KippoPlayset::Core {

template <class Member, class Argument>
void Moveable::Notify(Member event, Argument& argument) {
  (this->*event).Raise(*this, argument);
  m_MoveableChildren.ForEach([&](Moveable& child) { child.Notify(event, argument); });
}

Vector2 Moveable::TransformVector(Vector2 vector) const {
  const SceneObject* parent = GetSceneObject().GetParent();
  return parent ? parent->GetTransform().VectorToScene(vector).XY() : vector;
}

Vector2 Moveable::InverseTransformVector(Vector2 vector) const {
  const SceneObject* parent = GetSceneObject().GetParent();
  return parent ? parent->GetTransform().VectorFromScene(vector).XY() : vector;
}

Vector2 Moveable::GetPosition() const { return GetTransform().GetPosition().XY(); }
Vector2 Moveable::GetLocalPosition() const { return GetTransform().GetLocalPosition().XY(); }

void Moveable::SetPosition(Vector2 position) {
  SetLocalPosition(GetLocalPosition() + InverseTransformVector(position - GetPosition()));
}

void Moveable::SetLocalPosition(Vector2 position) {
  Vector3 old = GetTransform().GetLocalPosition();
  GetTransform().SetLocalPosition({position, old.Z});
  // The event carries the way in the scene, as the moveables below may have parents that are
  // turned or scaled differently.
  if (Vector2 way = TransformVector(position - old.XY()); !way.IsNearZero())
    Notify(&Moveable::OnDidMove, way);
}

void Moveable::SetVelocity(Vector2 velocity) {
  if (velocity != GetVelocity()) SetLocalVelocity(InverseTransformVector(velocity));
}

void Moveable::SetLocalVelocity(Vector2 velocity) {
  // Worked out before the field is overwritten: going from (1, 0) to (1, -0.5) reports (0, -0.5).
  Vector2 change = TransformVector(velocity - m_LocalVelocity);
  m_LocalVelocity = velocity;
  if (!change.IsNearZero()) Notify(&Moveable::OnDidAccelerate, change);
}

void Moveable::TriggerAccelerationEvent(Moveable* moveable, Vector2 acceleration) {
  if (moveable) moveable->Notify(&Moveable::OnDidAccelerate, acceleration);
}

void Moveable::SetParent(SceneObject* parent) {
  // Both are compared because the object may have been moved already by something else. Its parent
  // then matches while m_Parent is still the old one, and the tree must be refreshed.
  if (GetSceneObject().GetParent() == parent && m_Parent == parent) return;
  GetSceneObject().SetParent(parent);
  RefreshParent();
  Notify(&Moveable::OnDidMoveInHierarchy, *this);
}

void Moveable::RefreshParent() {
  m_Parent = GetSceneObject().GetParent();
  // A disabled one hangs on nothing, so events from above do not reach it.
  Moveable* above = m_Parent && IsActiveAndEnabled() ? m_Parent->GetComponentInParents<Moveable>() : nullptr;
  if (m_MoveableParent == above) return;
  if (m_MoveableParent) m_MoveableParent->m_MoveableChildren.Remove(*this);
  m_MoveableParent = above;
  if (above) above->m_MoveableChildren.Add(*this);
}

}  // namespace KippoPlayset::Core

ENGINE_CLASS(KippoPlayset::Core::Moveable)
