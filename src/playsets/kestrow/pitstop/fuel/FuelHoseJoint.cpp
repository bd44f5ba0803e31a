#include "playsets/kestrow/pitstop/fuel/FuelHoseJoint.h"

namespace Kestrow::PitStop::Fuel {

void FuelHoseJoint::ApplyForce(Engine::Vector3 force) {
  if (!IsFixed) m_Velocity += force / m_Mass;
}

void FuelHoseJoint::ApplyVelocity(float damping) {
  if (IsFixed) return;
  m_Velocity *= 1 - damping;
  GetTransform().SetPosition(GetPosition() + m_Velocity);
}

}  // namespace Kestrow::PitStop::Fuel

ENGINE_CLASS(Kestrow::PitStop::Fuel::FuelHoseJoint)
