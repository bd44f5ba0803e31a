/*
 * Gathers the forces of a step as changes to the body's speed and spin, then lets the springs
 * answer them. ApplyForceAt may be called many times, UpdateSuspension once after it; the limits
 * come last, when the body has moved.
 */
#include "playsets/vimmel/aircraft/AircraftSuspension.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace Vimmel::Vehicles {

void AircraftSuspension::Declare(ClassBuilder& c) {
  c.Field("Moveable", &AircraftSuspension::m_Moveable);
  c.Field("RotationSpring", &AircraftSuspension::m_RotationSpring);
  c.Field("MaxForce", &AircraftSuspension::m_MaxForce);
  c.Field("MaxDisplacement", &AircraftSuspension::m_MaxDisplacement);
  c.Field("MaxRotation", &AircraftSuspension::m_MaxRotation);
  c.Field("Mass", &AircraftSuspension::m_Mass);
  c.Field("Stiffness", &AircraftSuspension::m_Stiffness);
  c.Field("Damping", &AircraftSuspension::m_Damping);
  c.Field("Gravity", &AircraftSuspension::m_Gravity);
  c.Field("TorqueScale", &AircraftSuspension::m_TorqueScale);
}

void AircraftSuspension::ApplyForceAt(Vector2 force, Vector2 point) {
  // Limits each force by itself, not their sum.
  if (m_MaxForce > 0) force = force.ClampedToLength(m_MaxForce);
  const Vector2 lever = point - m_Moveable->GetPosition();
  // A force of 3 downwards, 2 to the right of the body's centre, has a moment of -6. ApplyForce
  // acts at the centre, so it does not tilt.
  m_RotationSpring->ApplyTorque(Vector2::Cross(lever, force) * m_TorqueScale);
  m_Moveable->SetLocalVelocity(m_Moveable->GetLocalVelocity() + force / GetMass());
}

void AircraftSuspension::UpdateSuspension() {
  // A steady load sinks the body until this cancels it: a force of 0.1 against a stiffness of 0.2
  // comes to rest 0.5 lower.
  const float pull = m_Stiffness * (m_LocalRestPoint.Y - m_Moveable->GetLocalPosition().Y) / GetMass();
  m_Moveable->SetLocalVelocity({0, (m_Moveable->GetLocalVelocity().Y + pull) * (1 - Clamp01(m_Damping))});
  m_Moveable->ApplyVelocity();
  m_RotationSpring->ApplySpring();
  ClampDisplacement();
  ClampRotation();
}

void AircraftSuspension::ClampDisplacement() {
  const Vector2 displacement = m_Moveable->GetLocalPosition() - m_LocalRestPoint;
  // Unlike the other two limits, 0 here holds the body at its rest point.
  if (displacement.Length() <= m_MaxDisplacement) return;
  m_Moveable->SetLocalPosition(m_LocalRestPoint + displacement.ClampedToLength(m_MaxDisplacement));
  m_Moveable->SetLocalVelocity({});
}

void AircraftSuspension::ClampRotation() {
  KippoPlayset::Core::Rotatable& body = *m_RotationSpring->GetRotatable();
  const float tilt = body.GetDegrees();
  if (m_MaxRotation <= 0 || std::abs(tilt) <= m_MaxRotation) return;
  body.SetDegrees(Sign(tilt) * m_MaxRotation);
  // Stops just a spin that leads further out; one on its way back is kept.
  if (body.GetAngularVelocity() * tilt > 0) body.SetAngularVelocity(0);
}

}  // namespace Vimmel::Vehicles

ENGINE_CLASS(Vimmel::Vehicles::AircraftSuspension)
