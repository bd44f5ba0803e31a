/*
 * Steps one car along its rail. A held car follows the finger and a free one coasts; friction, a
 * push from a collision and the bounce at the stops then act on that speed, in this order. The
 * Moveable keeps the speed between steps, so a free car carries on with what forces, shifts and
 * bounces have left it.
 */
#include "playsets/glimmet/bumpercars/BumperCar.h"

#include "engine/core/Fields.h"
#include "engine/core/Random.h"

using namespace Engine;
using namespace KippoPlayset::Sockets;

namespace Glimmet::Spots::BumperCars {

void BumperCar::Declare(ClassBuilder& c) {
  c.Field("Socket", &BumperCar::m_Socket);
  c.Field("Moveable", &BumperCar::m_Moveable);
  c.Field("Grabbable", &BumperCar::m_Grabbable);
  c.Field("BoltEmitter", &BumperCar::m_BoltEmitter);
  c.Field("IdleBoltProbability", &BumperCar::m_IdleBoltProbability);
  c.Field("GrabbedBoltProbability", &BumperCar::m_GrabbedBoltProbability);
  c.Field("MovingBoltProbability", &BumperCar::m_MovingBoltProbability);
  c.Field("Left", &BumperCar::m_Left);
  c.Field("Right", &BumperCar::m_Right);
  c.Field("Friction", &BumperCar::m_Friction);
  c.Field("DragStiffness", &BumperCar::m_DragStiffness);
}

void BumperCar::OnEnable() {
  // The hum starts out unmuted, so a car whose engine is off has to silence it.
  if (!m_IsEngineEnabled) m_MotionControlledAudio->Mute();
  Subscribe<&SnappingForce::OnForceAt, &BumperCar::OnForceAt>(m_SnappingForce);
}

void BumperCar::EnableEngine() {
  m_MotionControlledAudio->Unmute();
  m_PeriodicStretchDriver->EnableStretch(false);
  m_IsEngineEnabled = true;
}

void BumperCar::DisableEngine() {
  m_MotionControlledAudio->Mute();
  m_PeriodicStretchDriver->Reset();
  m_PeriodicStretchDriver->DisableStretch();
  m_IsEngineEnabled = false;
}

void BumperCar::TriggerBolt() {
  if (m_BoltEmitter) m_BoltEmitter->CreateBurst();
}

bool BumperCar::DrawSparks(float speed) const {
  // The chances are rolled separately: 0.1 idle, 0.2 moving and 0.5 grabbed make 1 - 0.9 * 0.8 *
  // 0.5 = 0.64 for a car that is held and moving.
  return Random::Value() < m_IdleBoltProbability ||
         (speed * speed > MIN_VELOCITY_BOLT && Random::Value() < m_MovingBoltProbability) ||
         (IsGrabbed() && Random::Value() < m_GrabbedBoltProbability);
}

void BumperCar::Shift(float way) {
  const Vector2 position = m_Moveable->GetLocalPosition();
  // With the right stop at 3, a car at 2.5 that is sent 1 to the right goes only 0.5.
  way = std::min(std::max(way, m_Left - position.X), m_Right - position.X);
  m_Moveable->SetLocalPosition({position.X + way, position.Y});
  m_Moveable->SetLocalVelocity({GetVelocity() + way, 0});
}

void BumperCar::UpdateCar() {
  float speed = GetVelocity();
  if (IsGrabbed()) {
    float x = m_Moveable->GetLocalPosition().X;
    float way = (m_Grabbable->GetTouchPosition() - m_Grabbable->GetGrabOffset() - GetPosition()).X;
    // Without this limit a hard pull would carry the car past a stop, and it would bounce in the
    // hand.
    speed = std::min(std::max(m_DragStiffness * way, m_Left - x), m_Right - x);
  }
  speed *= 1 - Clamp01(m_Friction);
  if (m_IsEngineEnabled && DrawSparks(speed)) TriggerBolt();

  // The push is used up at once, and comes after friction so that it is not shortened. A push of
  // -0.1 turns a speed of 0.3 into -0.1, but leaves -0.4 as it is.
  if (float overlap = std::exchange(m_CollisionOverlap, 0); overlap != 0)
    speed = overlap < 0 ? std::min(speed, overlap) : std::max(speed, overlap);
  m_Moveable->SetLocalVelocity({speed, 0});
  m_Moveable->ApplyVelocity();

  if (Vector2 position = m_Moveable->GetLocalPosition(); position.X > m_Right || position.X < m_Left) {
    m_Moveable->SetLocalPosition({position.X > m_Right ? m_Right : m_Left, position.Y});
    m_Moveable->SetLocalVelocity({-speed, 0});
  }
}

}  // namespace Glimmet::Spots::BumperCars

ENGINE_CLASS(Glimmet::Spots::BumperCars::BumperCar)
