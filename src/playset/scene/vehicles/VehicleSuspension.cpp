/*
 * Gathers the upright forces on a vehicle's body in one sum and spends it in a step of a damped
 * spring. Drag, landing pieces, load and the recoil of the pipe's anchor all add to that sum, in
 * any order, until the step empties it.
 */
#include "playset/scene/vehicles/VehicleSuspension.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace KippoPlayset::Spots::Vehicles {

void VehicleSuspension::Declare(ClassBuilder& c) {
  c.Field("UpperLimit", &VehicleSuspension::m_UpperLimit);
  c.Field("LowerLimit", &VehicleSuspension::m_LowerLimit);
  c.Field("Mass", &VehicleSuspension::m_Mass);
  c.Field("Stiffness", &VehicleSuspension::m_Stiffness);
  c.Field("Damping", &VehicleSuspension::m_Damping);
  c.Field("Gravity", &VehicleSuspension::m_Gravity);
  c.Field("PipeAnchor", &VehicleSuspension::m_PipeAnchor);
  c.Field("Recoil", &VehicleSuspension::m_Recoil);
}

void VehicleSuspension::OnEnable() {
  Subscribe<&VehiclePipeSocketAnchor::OnDidApplyAnchor, &VehicleSuspension::OnAnchor>(m_PipeAnchor);
}

void VehicleSuspension::ApplyLoad(const Sockets::SnappingForce& seats) {
  // The sum is emptied by each step, so a lasting weight has to be added again for every one.
  for (const Sockets::Socket& socket : seats.GetSockets())
    m_ExternalForce -= m_Gravity * socket.GetNestedChildMass();
}

void VehicleSuspension::UpdateSuspension() {
  Vector2 position = m_Body->GetLocalPosition();
  // Taking the sum and setting it to 0 together keeps a push from counting twice.
  Vector2 force = Vector2(0, std::exchange(m_ExternalForce, 0)) - m_Stiffness * position;
  // With the defaults, a load of mass 10 weighs 0.1 and settles where the spring balances it, at
  // -0.1 / 0.5 = -0.2.
  Vector2 next = position + (1 - m_Damping) * m_Body->GetLocalVelocity() + force / m_Mass;
  next.Y = std::min(std::max(next.Y, m_LowerLimit), m_UpperLimit);
  // The velocity comes from the limited place, so a body that is stopped at a limit keeps no
  // upright speed for the next step.
  m_Body->SetLocalVelocity(next - position);
  m_Body->ApplyVelocity();
}

}  // namespace KippoPlayset::Spots::Vehicles

ENGINE_CLASS(KippoPlayset::Spots::Vehicles::VehicleSuspension)
