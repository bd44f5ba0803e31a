/*
 * Drives a wheel that has a handle: the friction depends on whether the handle is held, and a
 * release that was a tap adds speed.
 */
#include "playsets/glimmet/wheels/PinwheelHandleDriver.h"

#include "engine/core/Fields.h"
#include "playset/core/rotation/Rotatable.h"

using namespace Engine;
using namespace KippoPlayset::Core;

namespace Glimmet::Spots::Pinwheel {

void PinwheelHandleDriver::Declare(ClassBuilder& c) {
  SpindleDriver::Declare(c);
  c.Field("TapForce", &PinwheelHandleDriver::m_TapForce);
}

void PinwheelHandleDriver::OnEnable() {
  SpindleDriver::OnEnable();
  if (m_Part) Subscribe<&Grabbable::OnRelease, &PinwheelHandleDriver::OnRelease>(m_Part->GetGrabbable());
}

float PinwheelHandleDriver::GetFriction() const {
  const Grabbable* handle = m_Part->GetGrabbable();
  // A held handle keeps the base friction. A free or absent one doubles it, so 0.1 becomes 0.2.
  return SpindleDriver::GetFriction() * (handle && handle->IsGrabbed() ? 1 : 2);
}

void PinwheelHandleDriver::OnRelease(Grabbable&, KippoTouch::Touch& touch) {
  // The end of a drag leaves the velocity as it is.
  if (!touch.IsTap()) return;
  Rotatable& wheel = m_Part->GetRotatable();
  // The sign keeps the direction: with a tap force of 0.5, a velocity of 2 becomes 2.5 and -2
  // becomes -2.5.
  wheel.SetAngularVelocity(wheel.GetAngularVelocity() + m_TapForce * Sign(wheel.GetAngularVelocity()));
}

}  // namespace Glimmet::Spots::Pinwheel

ENGINE_CLASS(Glimmet::Spots::Pinwheel::PinwheelHandleDriver)
