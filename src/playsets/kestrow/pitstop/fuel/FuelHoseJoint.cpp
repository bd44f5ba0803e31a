/*
 * Integrates a free joint in physics steps and shifts it for drawing in frames; a fixed one only
 * records how far it was carried.
 */
#include "playsets/kestrow/pitstop/fuel/FuelHoseJoint.h"

#include "engine/frame/Clock.h"
#include "engine/physics/PoseInterpolation.h"

namespace Kestrow::PitStop::Fuel {

Engine::Vector3 FuelHoseJoint::GetStepPosition() const {
  // With a stride of 4 and a step factor of 0.25, the springs see this end 3 behind its present
  // place.
  return IsFixed ? GetPosition() + m_Stride * (Engine::Time::GetStepFactor() - 1) : GetPosition();
}

void FuelHoseJoint::ApplyForce(Engine::Vector3 force) {
  if (!IsFixed) m_Velocity += force / m_Mass;
}

void FuelHoseJoint::ApplyVelocity(float damping) {
  if (IsFixed) return;
  m_Velocity *= 1 - damping;
  m_Stride = m_Velocity;
  GetTransform().SetPosition(GetPosition() + m_Stride);
}

void FuelHoseJoint::Interpolate() {
  if (IsFixed) {
    m_Stride = GetPosition() - m_LastPosition.value_or(GetPosition());
    m_LastPosition = GetPosition();
    return;
  }
  // The last frame's lag has to go first, or the offsets would add up.
  Restore();
  m_Lag = m_Stride * (Engine::PoseInterpolation::GetFactor() - 1);
  GetTransform().SetPosition(GetPosition() + m_Lag);
}

void FuelHoseJoint::Restore() {
  // The exchange zeroes the lag, so a second call changes nothing.
  if (!IsFixed) GetTransform().SetPosition(GetPosition() - std::exchange(m_Lag, {}));
}

}  // namespace Kestrow::PitStop::Fuel

ENGINE_CLASS(Kestrow::PitStop::Fuel::FuelHoseJoint)
