/*
 * Works in two rhythms. Each physics step probes for the road and the stunt ramp, shifts the
 * contact histories and measures the slip; each frame then sets the hinge's motor from the
 * vehicle's motor and feeds the smoke from those measurements. Collision callbacks keep the sets
 * of touched colliders, from which the histories are filled. The histories bridge short hops, so
 * that smoke and neutral don't flicker when a wheel bounces.
 */
#include "playsets/kestrow/driving/vehicle/VehicleWheel.h"

#include "engine/core/Random.h"
#include "engine/particles/ParticleEmitter.h"
#include "engine/physics/joints/HingeJoint.h"
#include "engine/scene/Transform.h"
#include "playsets/kestrow/LayerMask.h"
#include "playsets/kestrow/driving/vehicle/DrivingUtil.h"
#include "playsets/kestrow/driving/vehicle/VehicleController.h"

using namespace Engine;

namespace Kestrow::Driving {

void VehicleWheel::Declare(ClassBuilder& c) {
  c.Field("MotorSpeedMax", &VehicleWheel::m_MotorSpeedMax);
  c.Field("MotorTorqueMaxAccel", &VehicleWheel::m_MotorTorqueMaxAccel);
  c.Field("MotorTorqueMaxDecel", &VehicleWheel::m_MotorTorqueMaxDecel);
  c.Field("SmokeAccelTemplate", &VehicleWheel::m_SmokeAccelTemplate);
  c.Field("SmokeDecelTemplate", &VehicleWheel::m_SmokeDecelTemplate);
}

void VehicleWheel::OnCreate() {
  m_StuntMask = Engine::LayerMask::Of(Kestrow::LayerMask::NameToLayer("StuntRamp"));
}

// ---- The road ----

Vector2 VehicleWheel::GetCenter() const { return GetTransform().PointToScene(m_Collider->GetOffset()).XY(); }

Vector2 VehicleWheel::GetBottomPoint(float lift) const {
  // Reckoned in the parent's space, because the wheel's own space turns as it rolls and its "down"
  // would turn along.
  Vector3 bottom = GetTransform().GetLocalPosition() + Vector3(0, lift - m_Collider->GetRadius());
  return GetSceneObject().GetParent()->GetTransform().PointToScene(bottom).XY();
}

float VehicleWheel::GetRoadAltitude() const {
  if (!m_Road) return std::numeric_limits<float>::infinity();
  // A centre at 2 with a radius of 0.5 over a road at 1.2 gives 0.3. A wheel that has sunk into
  // the road counts as 0, not as negative.
  return std::max(GetCenter().Y - m_Collider->GetRadius() - m_Road.Point.Y, 0.0f);
}

RayHit VehicleWheel::Probe(Engine::LayerMask layers) const {
  // Lifted a little, so that the ray of a wheel resting on the road starts above the surface. The
  // second ray, upwards, finds the road for a wheel that has ended up below it.
  Vector2 origin = GetBottomPoint(0.01f);
  RayHit below = Engine::Physics::Raycast(origin, {0, -1}, layers);
  return below ? below : Engine::Physics::Raycast(origin, {0, 1}, layers);
}

float VehicleWheel::CalculateSlipRatio(float slip, float min, float max) {
  return max <= min ? 0 : InverseLerp(min, max, std::abs(slip)) * Sign(slip);
}

void VehicleWheel::OnFixedStep() {
  m_Road = Probe(m_RoadColliders.GetMask());
  m_StuntRamp = Probe(m_StuntMask);
  (m_RoadHistory <<= 1)[0] = IsCollidingWithRoad();
  (m_RoadModifierHistory <<= 1)[0] = !m_RoadModifierColliders.IsEmpty();

  // The road's normal turned a quarter clockwise, so it points right along the slope: (0, 1)
  // becomes (1, 0).
  Vector2 forward = m_Road ? Vector2(m_Road.Normal.Y, -m_Road.Normal.X) : Vector2(1, 0);
  float groundSpeed = Vector2::Dot(m_Rigidbody->GetVelocity(), forward);
  // Angles grow counterclockwise, while a wheel that rolls right turns clockwise, hence the minus.
  float rimSpeed = -m_Rigidbody->GetAngularVelocity() * DegreesToRadians * m_Collider->GetRadius();
  // The ground's sign makes spinning positive and skidding negative in both directions. With a top
  // speed of 12, ground -4 and rim -9 give a slip of 5 and a ratio of 0.3; ground 4 and a locked
  // rim give -4 and -0.2. A slip below 2 counts as none.
  m_SlipRatio = CalculateSlipRatio((rimSpeed - groundSpeed) * Sign(groundSpeed), 2, m_MotorSpeedMax);
}

void VehicleWheel::OnCollisionBegan(const Collision& collision) {
  m_RoadModifierColliders.Add(collision.Other);
  // Must be read before the collider is added, or the first contact could not be told from a
  // further one.
  bool wasInAir = m_RoadColliders.IsEmpty();
  if (m_RoadColliders.Add(collision.Other) && wasInAir) OnVehicleWheelCollisionEnter.Raise(*this, collision);
}

void VehicleWheel::OnCollisionEnded(const Collision& collision) {
  m_RoadModifierColliders.Remove(collision.Other);
  if (m_RoadColliders.Remove(collision.Other) && m_RoadColliders.IsEmpty())
    OnVehicleWheelCollisionExit.Raise(*this, collision);
}

// ---- Driving ----

bool VehicleWheel::ShouldAccelerate() const {
  return m_Vehicle->GetMotor().GetState() == VehicleMotorState::Gas;
}

bool VehicleWheel::ShouldDecelerate() const {
  return m_Vehicle->GetMotor().GetState() == VehicleMotorState::Brake;
}

void VehicleWheel::OnFrame() {
  // Vehicles that are only shown have wheels too.
  if (!m_Vehicle) return;
  UpdateMotor();
  // A wheel in the air spins freely but has nothing to smoke on.
  float slip = RecentlyCollidedWithRoad() ? m_SlipRatio : 0;
  UpdateSmoke(m_SmokeAccelTemplate, m_SmokeAccel, "SmokeAccel",
              CanAccelerate() && ShouldAccelerate() ? slip : 0);
  // Skidding is negative, and UpdateSmoke wants a positive ratio.
  UpdateSmoke(m_SmokeDecelTemplate, m_SmokeDecel, "SmokeDecel",
              CanDecelerate() && ShouldDecelerate() ? -slip : 0);
}

void VehicleWheel::UpdateMotor() {
  const VehicleMotor& motor = m_Vehicle->GetMotor();
  float input = motor.GetInput() * m_Vehicle->GetDrivableAreaMultiplier(motor.GetInput());
  // Cubed, so that a finger near the middle drives gently.
  float power = input * input * input;

  switch (motor.GetState()) {
    case VehicleMotorState::Off:
      break;
    case VehicleMotorState::Neutral: {
      float slope = std::abs(GetDegrees(m_Vehicle->GetBody().GetRoadVector()));
      // The motor aims at standstill, and the slope decides how strongly: torque 50 up to 5
      // degrees, 25 at 7.5, and none from 10 on, where the vehicle rolls.
      m_Hinge->SetMotor({0, Lerp(50, 0, InverseLerp(5, 10, slope))});
      m_Hinge->SetMotorOn(!RecentlyCollidedWithRoadModifier());
      break;
    }
    case VehicleMotorState::Gas: {
      // From rim speed to degrees a second: an input of 0.5 has a power of 0.125, which with a top
      // speed of 12 and a radius of 0.5 gives 3 radians, or about 172 degrees.
      float wanted = power * m_MotorSpeedMax / m_Collider->GetRadius() * RadiansToDegrees;
      // Gas never holds back a wheel that is faster already.
      if (float speed = m_Hinge->GetSpeed(); speed * Sign(wanted) > std::abs(wanted)) wanted = speed;
      m_Hinge->SetMotor({wanted, std::abs(power) * m_MotorTorqueMaxAccel});
      // A wheel without drive has its motor switched off and rolls along freely.
      m_Hinge->SetMotorOn(CanAccelerate());
      break;
    }
    case VehicleMotorState::Brake:
      m_Hinge->SetMotor({0, std::abs(power) * m_MotorTorqueMaxDecel});
      m_Hinge->SetMotorOn(CanDecelerate());
      break;
  }
}

void VehicleWheel::UpdateSmoke(const AssetHandle<ParticleEmitter>& original, Ref<ParticleEmitter>& smoke,
                               const char* name, float ratio) {
  if (!smoke && original) {
    // Placed beside the wheel and not under it, so that the emitter doesn't turn with it.
    smoke = &Clone(*original, GetSceneObject().GetParent());
    smoke->SetName(GetName() + name);
  }
  if (!smoke) return;
  if (ratio <= 0) return smoke->Stop();

  if (!smoke->IsPlaying()) smoke->Play();
  Vector2 point = GetBottomPoint();
  smoke->GetTransform().SetPosition({point, m_Vehicle->GetBody().GetTransform().GetPosition().Z + 0.015f});
  // More slip makes denser, longer and larger puffs, each with some chance: a ratio of 0.5 gives
  // an alpha from 0.35 to 0.55.
  float alpha = Lerp(0.2f, 0.5f, ratio) + Random::Range(0.0f, 0.2f);
  float lifetime = Lerp(0.5f, 1, ratio) + Random::Range(0.0f, 0.5f);
  float size = Lerp(0.5f, 1, ratio) + Random::Range(0.0f, 0.5f);
  smoke->Emit(point, Color().WithAlpha(alpha), lifetime, size);
}

}  // namespace Kestrow::Driving

ENGINE_CLASS(Kestrow::Driving::VehicleWheel)
