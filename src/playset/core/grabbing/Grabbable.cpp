/*
 * Keeps the hold of one finger on an object. Grab stores the camera and the touch, from which
 * GetTouchPosition works out the finger's place, and Release empties both. The offset is kept in
 * the object's own space and converted at each read and write.
 */
#include "playset/core/grabbing/Grabbable.h"

#include "engine/scene/Transform.h"

using namespace Engine;
using KippoTouch::Touch;

namespace KippoPlayset::Core {

void Grabbable::Grab(Camera* camera, Touch& touch) {
  if (!IsActiveAndEnabled()) return;
  m_Camera = camera;
  m_Touch = &touch;
  m_WasGrabbed = true;
  SetGrabOffset(GetTouchPosition() - GetPosition());
  OnGrab.Raise(*this, touch);
}

void Grabbable::Release(Touch& touch) {
  if (!IsGrabbed() || m_Touch != &touch) return;
  // Must be read while camera and touch are still set: without them GetTouchPosition gives the
  // object's own position.
  m_ReleasePoint = GetTouchPosition();
  m_Camera = nullptr;
  m_Touch = nullptr;
  m_LocalGrabOffset = {};
  OnRelease.Raise(*this, touch);
  m_ReleasePoint.reset();
}

void Grabbable::OnDisable() {
  if (m_Touch) Release(*m_Touch);
  m_WasGrabbed = false;
}

Vector2 Grabbable::GetPosition() const { return GetTransform().GetPosition().XY(); }

Vector2 Grabbable::GetTouchPosition() const {
  return IsGrabbed() ? m_Camera->ScreenToScene(m_Touch->GetPosition()).XY() : GetPosition();
}

Vector2 Grabbable::GetGrabOffset() const { return GetTransform().VectorToScene(m_LocalGrabOffset).XY(); }
void Grabbable::SetGrabOffset(Vector2 offset) {
  m_LocalGrabOffset = GetTransform().VectorFromScene(offset).XY();
}

}  // namespace KippoPlayset::Core

ENGINE_CLASS(KippoPlayset::Core::Grabbable)
