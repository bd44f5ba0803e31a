/*
 * Holds the state of a body between physics steps and exchanges it with a simulated counterpart.
 * Setters and impulses change the velocities here, while forces gather until the next step.
 * BeforeStep hands all this to Box2D; AfterStep reads velocities, sleep state and stride back and
 * moves the transform. The two must run as a pair with a simulated body in place, because m_Stride
 * holds the starting pose in between.
 */
#include "engine/physics/RigidBody.h"

#include "engine/physics/ColliderShape.h"
#include "engine/physics/PhysicsSystem.h"
#include "engine/physics/simulation/SimulatedBody.h"
#include "engine/physics/simulation/Simulation.h"
#include "engine/scene/Transform.h"

namespace Engine {

void RigidBody::Declare(ClassBuilder& c) {
  c.Field("BodyType", &RigidBody::m_BodyType);
  c.Field("Mass", &RigidBody::m_Mass);
  c.Field("GravityScale", &RigidBody::m_GravityScale);
  c.Field("LinearDamping", &RigidBody::m_LinearDamping);
  c.Field("AngularDamping", &RigidBody::m_AngularDamping);
  c.Field("IsRotationFrozen", &RigidBody::m_IsRotationFrozen);
}

RigidBody::RigidBody() = default;
RigidBody::~RigidBody() = default;

// Coming and going both drop pending pushes, the destination and the stride, so that a body that
// returns is not drawn on its way from an old pose. The velocities stay.
void RigidBody::OnPresenceChanged(bool isPresent) {
  m_IsInPlay = isPresent;
  m_IsAwake = true;
  m_Force = {};
  m_Torque = 0;
  m_Destination.reset();
  m_Stride = {};
  m_Simulated.reset();
  PhysicsSystem::Get().SetPresent(*this, isPresent);
}

void RigidBody::SetBodyType(BodyType type) {
  if (m_BodyType == type) return;
  m_BodyType = type;
  m_IsAwake = true;
  m_Simulated.reset();
  if (IsDynamic()) return;
  m_Velocity = m_Force = {};
  m_AngularVelocity = m_Torque = 0;
  m_Stride = {};
}

void RigidBody::SetRotationFrozen(bool isFrozen) {
  if (m_IsRotationFrozen == isFrozen) return;
  m_IsRotationFrozen = isFrozen;
  // The spin has to end here, since SetAngularVelocity refuses a frozen body and could not stop it
  // later.
  m_AngularVelocity = 0;
  m_Simulated.reset();
}

void RigidBody::SetMass(float mass) {
  if (std::isfinite(mass)) m_Mass = mass;
}

Vector2 RigidBody::GetPosition() const { return GetTransform().GetPosition().XY(); }

Vector2 RigidBody::GetCenterOfMass() {
  if (!m_IsInPlay) return GetPosition();
  return PhysicsSystem::Get().GetSimulation().PrepareWithColliders(*this).GetCenterOfMass();
}

void RigidBody::SetVelocity(Vector2 velocity) {
  if (m_BodyType == BodyType::Static || !IsFinite(velocity)) return;
  m_Velocity = velocity;
  // This can only wake the body: setting a velocity of 0 does not put it to sleep.
  m_IsAwake |= velocity != Vector2();
}

void RigidBody::SetAngularVelocity(float degreesPerSecond) {
  if (m_BodyType == BodyType::Static || m_IsRotationFrozen || !std::isfinite(degreesPerSecond)) return;
  m_AngularVelocity = degreesPerSecond;
  m_IsAwake |= degreesPerSecond != 0;
}

void RigidBody::ApplyForce(Vector2 force) {
  if (!IsDynamic() || !IsFinite(force)) return;
  m_Force += force;
  m_IsAwake |= force != Vector2();
}

void RigidBody::ApplyForce(Vector2 force, Vector2 point) {
  ApplyForce(force);
  // The lever starts at the centre of mass, so a force that points through it adds no torque. A
  // force of (0, 3) applied 2 to the right of it gives 2 * 3 = 6, counter-clockwise.
  ApplyTorque(Vector2::Cross(point - GetCenterOfMass(), force));
}

void RigidBody::ApplyTorque(float torque) {
  if (!IsDynamic() || !std::isfinite(torque)) return;
  m_Torque += torque;
  m_IsAwake |= torque != 0;
}

void RigidBody::ApplyImpulse(Vector2 impulse) {
  if (IsDynamic()) SetVelocity(m_Velocity + impulse / std::max(m_Mass, SimulatedBody::MinMass));
}

void RigidBody::ApplyImpulse(Vector2 impulse, Vector2 point) {
  ApplyImpulse(impulse);
  ApplyAngularImpulse(Vector2::Cross(point - GetCenterOfMass(), impulse));
}

void RigidBody::ApplyAngularImpulse(float impulse) {
  // The inertia comes from the simulated body, so a body out of play takes no spin, though a plain
  // impulse still changes its velocity.
  if (!IsDynamic() || !m_IsInPlay) return;
  float inertia = PhysicsSystem::Get().GetSimulation().PrepareWithColliders(*this).GetInertia();
  // The quotient is in radians: an impulse of 1 on an inertia of 2 adds 0.5 radians, about 28.6
  // degrees, a second.
  SetAngularVelocity(m_AngularVelocity + impulse / inertia * RadiansToDegrees);
}

// Whether the push of this step could set a free body in motion. Under a steady one it may lie still for
// long, and must not sleep: it would miss the end of the push, and hang in the air. Feebler ones let it
// sleep, such as the drag of a puddle on a crate that has all but stopped.
bool RigidBody::IsHeldUp() const {
  // The acceleration that just reaches the sleep speed within the sleep time. Times the mass it is
  // a force, which the gathered push is compared with.
  constexpr float minAcceleration = b2_linearSleepTolerance / b2_timeToSleep;
  constexpr float minSpin = b2_angularSleepTolerance / b2_timeToSleep;
  return m_Force.Length() > minAcceleration * m_Simulated->Get().GetMass() ||
         std::abs(m_Torque) > minSpin * m_Simulated->GetInertia();
}

void RigidBody::BeforeStep(float step) {
  m_Simulated->SpreadMass(m_Mass);
  b2Body& body = m_Simulated->Get();
  body.SetGravityScale(m_GravityScale);
  body.SetLinearDamping(m_LinearDamping);
  body.SetAngularDamping(m_AngularDamping);
  Vector2 velocity = m_Velocity;
  // The velocity that covers the way in exactly one step: 0.5 metres in 0.02 seconds make 25
  // metres a second.
  if (m_Destination && IsKinematic() && IsFinite(*m_Destination))
    velocity = (*m_Destination - FromBox2D(body.GetPosition())) / step;
  // Setting any of these starts the wait for sleep anew.
  if (m_IsAwake && (!body.IsAwake() || IsHeldUp())) body.SetAwake(true);
  if (velocity != FromBox2D(body.GetLinearVelocity())) body.SetLinearVelocity(ToBox2D(velocity));
  if (m_AngularVelocity != body.GetAngularVelocity() * RadiansToDegrees)
    body.SetAngularVelocity(m_AngularVelocity * DegreesToRadians);
  // Emptying the sums makes each push act in one step only. With false a push does not wake a
  // sleeping body; that was decided above.
  body.ApplyForceToCenter(ToBox2D(std::exchange(m_Force, {})), false);
  body.ApplyTorque(std::exchange(m_Torque, 0), false);
  m_Stride = m_Simulated->GetPose();
}

void RigidBody::AfterStep() {
  const b2Body& body = m_Simulated->Get();
  Pose pose = m_Simulated->GetPose();
  m_Stride = {pose.Position - m_Stride.Position, DeltaAngle(m_Stride.Angle, pose.Angle)};
  // Joints that contradict each other can make the solver diverge. Then it starts again where it was, at
  // rest.
  constexpr float MaxStride = 100;
  // Negated, so that a length that is not a number, which fails every comparison, ends up here
  // too. The transform has not been written yet and still holds the old pose.
  if (!(m_Stride.Position.Length() < MaxStride && std::isfinite(m_Stride.Angle))) {
    m_Simulated.reset();
    m_Stride = {};
    m_Velocity = {};
    m_AngularVelocity = 0;
    return;
  }
  m_IsAwake = body.IsAwake();
  // The velocity that served a destination is not taken over, so the body does not drift on after
  // it has arrived.
  if (!m_Destination || !IsKinematic()) m_Velocity = FromBox2D(body.GetLinearVelocity());
  m_AngularVelocity = body.GetAngularVelocity() * RadiansToDegrees;
  m_Destination.reset();
  if (HasOwnWay()) m_Simulated->SyncTo(GetTransform());
}

}  // namespace Engine

ENGINE_CLASS(Engine::RigidBody)
