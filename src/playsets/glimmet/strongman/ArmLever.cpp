/*
 * Turns drags and releases of a spring-driven lever into single strikes. UpdateDriver follows the
 * finger, steps the spring and then compares the angle with m_TriggerAngle. Arm notes the time and
 * angle from which Activate works out the speed. m_IsArmed allows a strike, and m_IsActive blocks
 * the next one until the lever is back below the trigger.
 */
#include "playsets/glimmet/strongman/ArmLever.h"

#include "engine/core/Fields.h"
#include "engine/core/Random.h"
#include "engine/frame/Clock.h"
#include "playset/core/audio/AudioUtil.h"

using namespace Engine;

namespace Glimmet::Spots::StrongMan {

void ArmLever::Declare(ClassBuilder& c) {
  Lever::Declare(c);
  c.Field("BleedAngle", &ArmLever::m_BleedAngle);
  c.Field("TriggerAngle", &ArmLever::m_TriggerAngle);
  c.Field("TapTorque", &ArmLever::m_TapTorque);
  c.Field("SlingshotTorque", &ArmLever::m_SlingshotTorque);
  c.Field("TapMaxForce", &ArmLever::m_TapMaxForce);
  c.Field("ForceScale", &ArmLever::m_ForceScale);
  c.Field("DragMaxForce", &ArmLever::m_DragMaxForce);
  c.Field("ActivateAudio", &ArmLever::m_ActivateAudio);
  c.Field("Targets", &ArmLever::m_Targets);
  c.Method("Disarm", &ArmLever::Disarm);
  c.Method("Deactivate", &ArmLever::Deactivate);
}

void ArmLever::OnEnable() {
  Lever::OnEnable();
  // Or a swing would be timed from one that was given up long ago.
  Subscribe<&KippoPlayset::Core::Grabbable::OnGrab, &ArmLever::Disarm>(m_Grabbable);
  m_IsActive = false;
  SetTargetAngle(m_RestAngle);
}

void ArmLever::UpdateDriver() {
  if (!m_RotationSpring) return;
  if (IsGrabbed()) {
    float rise =
        DragLever(std::min(m_RestAngle - m_BleedAngle, m_TriggerAngle), std::max(m_RestAngle, m_TriggerAngle))
            .Y;
    if (!m_IsActive && rise > 0) Disarm();
    // Only the first downward step arms it. Arming again on each one would restart the clock and
    // measure just the last step.
    if (!m_IsActive && rise < 0 && !m_IsArmed && GetAngle() <= 0) Arm(false);
  }
  m_RotationSpring->ApplySpring();

  if (GetAngle() < m_TriggerAngle)
    m_IsActive = false;
  else if (m_IsArmed && !m_IsActive)
    Activate();
}

void ArmLever::AdjustLeverOnRelease(KippoTouch::Touch& touch) {
  if (!m_RotationSpring) return;
  if (touch.IsTap()) {
    Arm(true);
    m_RotationSpring->ApplyTorque(m_TapTorque);
  } else if (float pull = m_RestAngle - GetTargetAngle(); pull > 0) {
    // A pull of half m_BleedAngle gives half the torque. The pull comes from the target angle, so
    // it has to be read before the reset to rest below.
    m_RotationSpring->ApplyTorque(m_SlingshotTorque * InverseLerp(0, m_BleedAngle, pull));
    Arm(false);
  }
  SetTargetAngle(m_RestAngle);
}

void ArmLever::Arm(bool isTap) {
  m_IsTap = isTap;
  m_IsArmed = true;
  m_ArmedSince = Engine::Time::GetTime();
  m_ArmedAngle = GetAngle();
}

void ArmLever::Activate() {
  float seconds = std::max(Engine::Time::GetTime() - m_ArmedSince, 1e-6f);
  // From -30 to 20 degrees in 0.1 seconds is 500 degrees per second, and a m_ForceScale of 0.001
  // makes that 0.5. A backward swing has a negative speed, which the clamp turns into 0.
  float speed = m_IsTap ? Random::Range(0.1f, m_TapMaxForce) : (GetAngle() - m_ArmedAngle) / seconds;
  float magnitude = std::clamp(speed * m_ForceScale, 0.0f, m_DragMaxForce);
  KippoPlayset::Audio::AudioUtil::PlayAudio(m_ActivateAudio.Get());
  for (auto& target : m_Targets) target.ApplyForce(magnitude);
  m_IsActive = true;
  m_IsArmed = false;
}

}  // namespace Glimmet::Spots::StrongMan

ENGINE_CLASS(Glimmet::Spots::StrongMan::ArmLever)
