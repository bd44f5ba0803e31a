/*
 * Passes forces on to its targets, but limits their length and how often they come.
 */
#include "playsets/glimmet/effects/InputTimeGateOnForce.h"

#include "engine/frame/Clock.h"

using namespace Engine;

namespace Glimmet::Effects {

void InputTimeGateOnForce::Declare(ClassBuilder& c) {
  c.Field("ForceClamp", &InputTimeGateOnForce::m_ForceClamp);
  c.Field("InputCoolDown", &InputTimeGateOnForce::m_InputCoolDown);
  c.Field("Targets", &InputTimeGateOnForce::m_Targets);
}

void InputTimeGateOnForce::ApplyForce(Vector2 force) {
  const float now = Time::GetPhysicsTime();
  // Counted from the last force let through, so dropped ones do not prolong the wait.
  if (now - m_TimePlayed < m_InputCoolDown) return;
  m_TimePlayed = now;
  const float length = force.Length();
  // Shortened without turning: a clamp of 1 makes (0.6, 0.8) of (3, 4).
  ForceUtil::Send(m_Targets, length > m_ForceClamp ? force * (m_ForceClamp / length) : force);
}

}  // namespace Glimmet::Effects

ENGINE_CLASS(Glimmet::Effects::InputTimeGateOnForce)
