/*
 * Owns one Box2D body and carries poses both ways between it and a transform. m_Agreed holds the
 * pose at which the two last matched: SyncFrom() moves the body only when the transform has left
 * that pose, and SyncTo() renews it after writing. Mass is spread separately, once the fixtures
 * are known.
 */
#include "engine/physics/simulation/SimulatedBody.h"

#include <numbers>

#include "engine/scene/Transform.h"

namespace Engine {

SimulatedBody::SimulatedBody(b2World& world, b2BodyType type, bool isRotationFrozen) {
  b2BodyDef definition;
  definition.type = type;
  definition.fixedRotation = isRotationFrozen;
  m_Body = world.CreateBody(&definition);
}

SimulatedBody::~SimulatedBody() { m_Body->GetWorld()->DestroyBody(m_Body); }

Pose SimulatedBody::GetPose() const {
  // A wheel's angle grows with every turn.
  double turns = m_Body->GetAngle() / (2 * std::numbers::pi);
  // Example: 1.75 turns less the nearest whole number, 2, gives -0.25 and so -90 degrees.
  return {FromBox2D(m_Body->GetPosition()), static_cast<float>((turns - std::round(turns)) * 360)};
}

void SimulatedBody::SyncFrom(const Transform& transform) {
  Pose pose = Pose::Of(transform);
  if (!IsFinite(pose.Position) || !std::isfinite(pose.Angle)) return;
  // What is left of the matrix once the rotation is undone: scale, mirror and skew. It is taken
  // before the early return, as the scale may change while the pose stays.
  m_Scaling = Affine2D::Rotation(-pose.Angle) * Affine2D::Of(transform.GetMatrix());
  m_Scaling.Origin = {};
  if (pose.IsNear(m_Agreed)) return;
  m_Agreed = pose;
  // The short way round, as joints count whole turns.
  float turn = DeltaAngle(GetPose().Angle, pose.Angle) * DegreesToRadians;
  m_Body->SetTransform(ToBox2D(pose.Position), m_Body->GetAngle() + turn);
  Disturb();
}

void SimulatedBody::SyncTo(Transform& transform) {
  // Agreeing first means that a difference too small to write is not taken for a move by somebody
  // else in the next SyncFrom().
  m_Agreed = Pose::Of(transform);
  Pose pose = GetPose();
  if (pose.IsNear(m_Agreed)) return;
  pose.ApplyTo(transform);
  m_Agreed = Pose::Of(transform);
}

void SimulatedBody::Disturb() {
  m_Body->SetAwake(true);
  for (b2ContactEdge* edge = m_Body->GetContactList(); edge; edge = edge->next)
    if (!edge->contact->GetFixtureA()->IsSensor() && !edge->contact->GetFixtureB()->IsSensor())
      edge->other->SetAwake(true);
  for (b2JointEdge* edge = m_Body->GetJointList(); edge; edge = edge->next) edge->other->SetAwake(true);
}

void SimulatedBody::SpreadMass(float mass) {
  mass = std::max(mass, MinMass);
  // OnFixturesChanged() sets m_Mass to 0, which no mass reaches after the clamp above, so the next
  // call always computes anew.
  if (m_Mass == mass) return;
  m_Mass = mass;
  // Fixtures have no density, since Box2D would take the mass itself from that.
  float area = 0, moment = 0;
  m_Center.SetZero();
  for (const b2Fixture* fixture = m_Body->GetFixtureList(); fixture; fixture = fixture->GetNext()) {
    if (fixture->IsSensor()) continue;
    // With a density of 1, the mass of a part is its area, and its inertia is about the body's
    // origin.
    b2MassData part;
    fixture->GetShape()->ComputeMass(&part, 1);
    area += part.mass;
    moment += part.I;
    m_Center += part.mass * part.center;
  }
  if (area > 0) m_Center *= 1 / area;
  // Of a small shape far from the origin, rounding might leave no inertia.
  float offset = m_Center.LengthSquared();
  // Taking off the squared offset moves the inertia to the centre of mass; Box2D wants it about
  // the origin, so the next line adds it back. Example: a unit square centred at (3, 0) with mass
  // 2 has a moment of 9.167, so m_Inertia is 0.333 and Box2D gets 18.333.
  m_Inertia = mass * (area > 0 ? std::max(moment / area - offset, 1e-4f * (1 + offset)) : 1);
  b2MassData whole{mass, m_Center, m_Inertia + mass * offset};
  m_Body->SetMassData(&whole);
}

}  // namespace Engine
