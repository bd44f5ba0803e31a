/*
 * Lets the pan follow the finger like a spring. OnGrab notes where scene and finger start; each
 * ApplyDragForce shifts the target by the finger's move and sets a velocity in proportion to the
 * distance left. Until a real drag begins, it yields to tracked targets.
 */
#include "playset/scene/panning/PanDragger.h"

#include <utility>

#include "engine/core/Fields.h"

using namespace Engine;

namespace KippoPlayset::Panning {

void PanDragger::Declare(ClassBuilder& c) {
  c.Field("Bounds", &PanDragger::m_Bounds);
  c.Field("Grabber", &PanDragger::m_Grabber);
  c.Field("Moveable", &PanDragger::m_Moveable);
  c.Field("TargetTracker", &PanDragger::m_TargetTracker);
  c.Field("MotionScale", &PanDragger::m_MotionScale);
  c.Field("Stiffness", &PanDragger::m_Stiffness);
}

void PanDragger::OnEnable() {
  Core::Grabbable* grabbable = Core::GrabbableUtil::GetGrabbable(m_Grabber);
  Subscribe<&Core::Grabbable::OnGrab, &PanDragger::OnGrab>(grabbable);
  Subscribe<&Core::Grabbable::OnRelease, &PanDragger::OnRelease>(grabbable);
}

void PanDragger::OnGrab(Core::Grabbable& grabbable, KippoTouch::Touch&) {
  SetTargetPosition(m_Moveable->GetPosition());
  // A touch halts a glide, but not a pull by targets.
  if (!IsPulledByTargets()) m_Moveable->SetVelocity({});
  m_TouchPosition = grabbable.GetTouchPosition();
}

void PanDragger::OnRelease() {
  if (m_TargetTracker && m_Grabber->IsDragging()) m_TargetTracker->RecalculateAnchors();
}

void PanDragger::SetTargetPosition(Vector2 position) {
  // Without this, a finger moving past the edge would pile up distance to be undone on the way
  // back.
  m_TargetPosition = position - m_Bounds->GetOverbleed(position);
}

void PanDragger::ApplyDragForce() {
  if (!IsGrabbed()) return;
  Vector2 finger = m_Grabber->GetGrabbable()->GetTouchPosition();
  // Read even while yielding, so that those moves are dropped and not made up for later.
  Vector2 way = finger - std::exchange(m_TouchPosition, finger);
  // Once it yields, it goes on after the targets let go, until the glide has ended or a drag
  // begins.
  const bool isGliding = m_IsYielding && !m_Moveable->GetVelocity().IsNearZero();
  m_IsYielding = !m_Grabber->IsDragging() && (IsPulledByTargets() || isGliding);
  if (m_IsYielding) return SetTargetPosition(m_Moveable->GetPosition());
  SetTargetPosition(m_TargetPosition + way);
  // The drag fades in, so that a tap that slips a little does not jerk the scene.
  float response = m_Stiffness * m_Grabber->GetAllowanceCovered();
  m_Moveable->SetVelocity(
      {GetMotionScale() * response * (m_TargetPosition.X - m_Moveable->GetPosition().X), 0});
}

}  // namespace KippoPlayset::Panning

ENGINE_CLASS(KippoPlayset::Panning::PanDragger)
