/*
 * Runs a phase from 0 to 1 and decides from it whether to push, and which way. The base class owns
 * the timing and calls ApplyMotion with a signed amount; the derived classes turn that into a
 * force or a torque for their routings.
 */
#include "playset/characters/gestures/PeriodicPush.h"

#include "engine/core/Fields.h"
#include "engine/core/Random.h"
#include "engine/frame/Clock.h"
#include "utils/math/MathUtil.h"

using namespace Engine;

namespace KippoPlayset::Rigs::Behaviours {

void PeriodicPush::Declare(ClassBuilder& c) {
  c.Field("Amp", &PeriodicPush::m_Amp);
  c.Field("Freq", &PeriodicPush::m_Freq);
  c.Field("DutyCycle", &PeriodicPush::m_DutyCycle);
  c.Field("StartPhase", &PeriodicPush::m_StartPhase);
  c.Field("RandomizePhase", &PeriodicPush::m_RandomizePhase);
}

void PeriodicPush::OnEnable() { m_Phase = m_StartPhase * (m_RandomizePhase ? Random::Value() : 1); }

void PeriodicPush::UpdateBehaviour() {
  m_Phase += Time::GetFixedStep() * m_Freq;
  // Taking off the floor keeps the phase from 0 up to 1 for a negative frequency too: -0.1 becomes
  // 0.9.
  m_Phase -= std::floor(m_Phase);
  // With a duty cycle of 0.2 it pushes by Amp up to 0.2, rests until 0.5, pushes by -Amp up to 0.7
  // and rests until 1. From 0.5 upwards there are no rests.
  if (m_DutyCycle > std::fmod(m_Phase, 0.5f)) ApplyMotion(m_Phase <= 0.5f ? m_Amp : -m_Amp);
}

void PeriodicForce::Declare(ClassBuilder& c) {
  PeriodicPush::Declare(c);
  c.Field("Axis", &PeriodicForce::m_Axis);
  c.Field("AxisAngle", &PeriodicForce::m_AxisAngle);
  c.Field("Targets", &PeriodicForce::m_Targets);
}

void PeriodicForce::ApplyMotion(float amount) {
  // The angle is turned into an axis at the first push and kept, so a later change of the angle
  // has no effect once the axis is set.
  if (m_Axis.IsNearZero())
    m_Axis = KippoUtils::MathUtil::PolarToCartesian({1, m_AxisAngle * DegreesToRadians});
  for (Core::ForceRouting& target : m_Targets) target.ApplyForce(m_Axis * amount);
}

void PeriodicTorque::Declare(ClassBuilder& c) {
  PeriodicPush::Declare(c);
  c.Field("Targets", &PeriodicTorque::m_Targets);
}

void PeriodicTorque::ApplyMotion(float amount) {
  for (Core::TorqueRouting& target : m_Targets) target.ApplyTorque(amount);
}

}  // namespace KippoPlayset::Rigs::Behaviours

ENGINE_CLASS(KippoPlayset::Rigs::Behaviours::PeriodicForce)
ENGINE_CLASS(KippoPlayset::Rigs::Behaviours::PeriodicTorque)
