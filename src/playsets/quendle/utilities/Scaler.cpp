/*
 * Runs a damped spring on the object's scale as a task. A new target raises ScaleAction, which
 * starts the task through BeginScale. A running task reads target and velocity afresh each frame,
 * so it simply bends towards the new target.
 */
#include "playsets/quendle/utilities/Scaler.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace Quendle::Utilities {

void Scaler::Declare(ClassBuilder& c) {
  c.Field("Response", &Scaler::m_Response);
  c.Field("Damping", &Scaler::m_Damping);
}

void Scaler::SetTargetScale(Vector2 scale) {
  m_TargetScale = scale;
  Trigger();
}

// The force goes in first: at full size, only a velocity keeps the spring's loop from ending at
// once.
void Scaler::AddImpulse(Vector2 force) {
  m_Velocity += force;
  Show();
}

void Scaler::BeginScale() {
  if (!m_Task.IsRunning()) m_Task = StartTask(Spring());
}

FrameTask Scaler::Spring() {
  Transform& transform = GetTransform();
  // Rounding may keep a last bit of velocity alive for ever.
  while (!transform.GetLocalScale().XY().IsNear(m_TargetScale) || !m_Velocity.IsNearZero()) {
    // From 0 towards 1 with the default values, the scale goes to 0.2 and then to 0.52.
    m_Velocity += (m_TargetScale - transform.GetLocalScale().XY()) * m_Response;
    transform.SetLocalScale(transform.GetLocalScale().XY() + m_Velocity);
    m_Velocity *= 1 - m_Damping;
    co_await NextFrame();
  }
  m_Velocity = {};
  transform.SetLocalScale(m_TargetScale);
  // A listener may start the next one.
  m_Task = {};
  if (m_TargetScale == Vector2(1, 1)) OnShown.Raise(*this);
  if (m_TargetScale == Vector2()) OnHidden.Raise(*this);
}

}  // namespace Quendle::Utilities

ENGINE_CLASS(Quendle::Utilities::Scaler)
