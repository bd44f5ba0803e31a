/*
 * Swings a rocket on its arm and derives its effects from that swing. Each step puts in the
 * finger's pull, lets the pendulum act, and then reads the arm's angle and speed for the flames,
 * the stack and the fire. Socket events switch the wobble and the sound, while the flames and the
 * fire look at the socket themselves in each step. A push on the base reaches the arm as a force
 * the other way.
 */
#include "playsets/glimmet/rocket/RocketRiderDriver.h"

#include "engine/core/Fields.h"
#include "playset/core/rotation/RotationSpring.h"
#include "playset/core/spots/SpotManager.h"

using namespace Engine;
using namespace KippoPlayset::Core;
using namespace KippoPlayset::Sockets;

namespace Glimmet::Spots::RocketRider {

void RocketRiderDriver::Declare(ClassBuilder& c) {
  c.Field("Pendulum", &RocketRiderDriver::m_Pendulum);
  c.Field("Rotatable", &RocketRiderDriver::m_Rotatable);
  c.Field("PruneAngle", &RocketRiderDriver::m_PruneAngle);
  c.Field("Socket", &RocketRiderDriver::m_Socket);
  c.Field("Destination", &RocketRiderDriver::m_Destination);
  c.Field("DragStiffness", &RocketRiderDriver::m_DragStiffness);
  c.Field("DragDamping", &RocketRiderDriver::m_DragDamping);
  c.Field("MinAngularVelocity", &RocketRiderDriver::m_MinAngularVelocity);
  c.Field("MinRotationAngle", &RocketRiderDriver::m_MinRotationAngle);
  c.Field("MoveableDocks", &RocketRiderDriver::m_MoveableDocks);
  c.Field("PeriodicStretchDrivers", &RocketRiderDriver::m_PeriodicStretchDrivers);
  c.Field("EngineParticles", &RocketRiderDriver::m_EngineParticles);
  c.Field("ToggleBehaviour", &RocketRiderDriver::m_ToggleBehaviour);
  c.Field("FireAnimator", &RocketRiderDriver::m_FireAnimator);
  c.Field("AnimationSpeedInfluence", &RocketRiderDriver::m_AnimationSpeedInfluence);
  c.Field("FlameGrowthSensitivity", &RocketRiderDriver::m_FlameGrowthSensitivity);
  c.Field("FlameShrinkSensitivity", &RocketRiderDriver::m_FlameShrinkSensitivity);
  c.Field("Grabbable", &RocketRiderDriver::m_Grabbable);
}

void RocketRiderDriver::OnEnable() {
  RegisterWith(KippoPlayset::Spots::SpotManager::GetInstance());
  Subscribe<&Moveable::OnDidAccelerate, &RocketRiderDriver::OnAccelerate>(m_Moveable);
  Subscribe<&Socket::OnDidAttach, &RocketRiderDriver::OnDidAttach>(m_Socket);
  Subscribe<&Socket::OnDidDetach, &RocketRiderDriver::OnDidDetach>(m_Socket);
  m_AnimatorProgress = 0;
}

// What is switched on here has to be switched off in OnDidDetach. The particles need no switch,
// because UpdateFlames stops them once the socket is empty.
void RocketRiderDriver::OnDidAttach() {
  for (const auto& wobble : m_PeriodicStretchDrivers) wobble->EnableStretch(false);
  m_ToggleBehaviour->Activate();
  m_RocketRiderAudio->EnableVelocityBasedAudio();
}

void RocketRiderDriver::OnDidDetach() {
  for (const auto& wobble : m_PeriodicStretchDrivers) {
    wobble->DisableStretch();
    wobble->Reset();
  }
  m_ToggleBehaviour->Activate();
  m_RocketRiderAudio->DisableVelocityBasedAudio();
}

void RocketRiderDriver::UpdateDriver() {
  if (m_Grabbable->IsGrabbed()) ApplyDrag();
  m_Pendulum->ApplyPendulum();
  UpdateFlames();
  if (std::abs(m_Rotatable->GetDegrees()) > m_PruneAngle) ThrowOffStack();
  for (const auto& dock : m_MoveableDocks) dock->UpdateDock();
  UpdateFire();
}

// Only the part of the pull that runs across the lever turns the arm. With a stiffness of 0.5, a
// lever of {2, 0} and a finger 1 above its grip, the pull is {0, 0.5} and the torque 0.5 * 1 =
// 0.5.
void RocketRiderDriver::ApplyDrag() {
  Vector2 lever = m_Grabbable->GetGrabOffset();
  Vector2 pull = m_DragStiffness * (m_Grabbable->GetTouchPosition() - m_Rotatable->GetPosition() - lever);
  m_Rotatable->ApplyTorque(m_DragStiffness * Vector2::Cross(lever, pull));
  RotationSpring::ApplyDamping(*m_Rotatable, m_DragDamping);
}

void RocketRiderDriver::UpdateFlames() {
  float speed = m_Rotatable->GetAngularVelocity();
  // Starting and stopping have different limits, so the flames do not flicker around one speed.
  // With a minimum of 0.02 they start at 0.03, given enough angle, last through 0.01 and stop at
  // -0.01. A sudden -0.03 leaves them burning until the arm slows down.
  bool starts = speed > m_MinAngularVelocity && std::abs(m_Rotatable->GetDegrees()) > m_MinRotationAngle;
  bool turnsBack = speed < 0 && -speed <= m_MinAngularVelocity;
  bool isActive = !m_Socket->IsEmpty() && (m_IsEngineParticlesActive ? !turnsBack : starts);
  // Play and Stop are called only on a change.
  if (std::exchange(m_IsEngineParticlesActive, isActive) == isActive) return;
  isActive ? m_EngineParticles->Play() : m_EngineParticles->Stop();
}

// The rider stays, as only the socket on top of it is emptied. Without a destination the pieces
// stay too, and an error is logged for each.
void RocketRiderDriver::ThrowOffStack() {
  Socket* top = m_Socket->GetChildSocket();
  if (!top) return;
  top->ForEachContent([&](ISocketable& piece) {
    if (!m_Destination) return Log::Error(this, "PruneStackSize: Missing destination socket");
    m_Destination->Attach(&piece);
  });
}

// The loss comes off in every step, so the fire grows only while the gain is larger. With a growth
// of 2 and a shrink of 0.01, a velocity of 0.02 adds 0.03, and one below 0.005 lets it die down. A
// backward swing takes away more.
void RocketRiderDriver::UpdateFire() {
  if (!m_Socket->IsEmpty())
    m_AnimatorProgress += m_Rotatable->GetAngularVelocity() * m_FlameGrowthSensitivity;
  m_AnimatorProgress = Clamp01(m_AnimatorProgress - m_FlameShrinkSensitivity);
  if (m_FireAnimator)
    m_FireAnimator->SetFloat("AngularSpeed", m_AnimationSpeedInfluence.Evaluate(m_AnimatorProgress));
}

}  // namespace Glimmet::Spots::RocketRider

ENGINE_CLASS(Glimmet::Spots::RocketRider::RocketRiderDriver)
