/*
 * Fades the beams of a siren in and out with the motor, and turns them with the mesh animator. A
 * change of the motor begins a fade, which OnFrame carries on and writes to the effect along with
 * the angle. A fade that is turned round midway starts from the scale it had reached, so the light
 * does not jump.
 */
#include "playsets/kestrow/driving/extras/SirenController.h"

#include "engine/core/Fields.h"
#include "engine/frame/Clock.h"
#include "utils/math/Easing.h"

using namespace Engine;

namespace Kestrow::Driving {

void SirenController::Declare(ClassBuilder& c) {
  c.Field("Effect", &SirenController::m_Effect);
  c.Field("State", &SirenController::m_State);
}

void SirenController::OnEnable() {
  Subscribe<&VehicleMotor::OnVehicleMotorStateDidChange, &SirenController::OnVehicleMotorStateDidChange>(
      m_Motor);
  // The event tells only of changes, so the state that the motor is in already has to be picked up
  // here.
  OnVehicleMotorStateDidChange();
}

void SirenController::OnVehicleMotorStateDidChange() {
  using enum SirenControllerState;
  const bool isLit = m_State == TurningOn || m_State == On;
  const bool isRunning = m_Motor->GetState() != VehicleMotorState::Off;
  // A light that is turning on counts as lit, and one turning off as unlit. So a repeated event
  // does not restart a fade, while an opposite one reverses it.
  if (isRunning == isLit) return;
  isRunning ? TurnOn() : TurnOff();
}

void SirenController::TurnOn() {
  m_Animator->Play();
  BeginFade(SirenControllerState::TurningOn);
}

void SirenController::BeginFade(SirenControllerState state) {
  m_State = state;
  m_InitialScale = m_Scale;
  m_Elapsed = 0;
}

void SirenController::OnFrame() {
  using enum SirenControllerState;
  if (m_State == Off) return;
  // The fade comes before the writes below, so the frame in which it ends in Off still writes the
  // final scale.
  if (m_State != On) UpdateFade();
  constexpr float AngleOffset = 300;
  m_Effect->GetOverrides().SetFloat("_Scale", m_Scale);
  m_Effect->GetOverrides().SetFloat("_Radians", m_Animator->GetProgress() * 2 * Pi + AngleOffset);
}

void SirenController::UpdateFade() {
  using enum SirenControllerState;
  constexpr float FadeFrames = 5, FullScale = 0.5f;
  m_Elapsed += Time::GetFrameStep();
  // Seconds times the frame rate give frames: at a rate of 60 the fade takes 5 / 60, or about
  // 0.083 s.
  const float progress = Clamp01(m_Elapsed * static_cast<float>(Time::GetFrameRate()) / FadeFrames);
  m_Scale = KippoEasing::Cubic::EaseInOut(m_InitialScale, m_State == TurningOn ? FullScale : 0.0f, progress);
  if (progress < 1) return;
  m_State = m_State == TurningOn ? On : Off;
  if (m_State == Off) m_Animator->Stop(0);
}

}  // namespace Kestrow::Driving

ENGINE_CLASS(Kestrow::Driving::SirenController)
