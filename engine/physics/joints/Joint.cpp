/*
 * Ties the body of its own object to a connected body, or to the ground, through Box2D joints that
 * derived classes make in Join. Update prepares both bodies, settles the anchors, rebuilds the
 * joints if a body or an anchor has changed, and then calls Tune. Release destroys the joints but
 * keeps the found anchor; Forget drops that as well, so that it is found again from the poses of
 * that moment.
 */
#include "engine/physics/joints/Joint.h"

#include "engine/physics/PhysicsSystem.h"
#include "engine/physics/RigidBody.h"
#include "engine/physics/simulation/Simulation.h"
#include "engine/scene/Transform.h"

namespace Engine {

namespace {
constexpr float MaxSpan = 1e5f;
}

void JointLimits::Declare(ClassBuilder& c) {
  c.Field("Lower", &JointLimits::Lower);
  c.Field("Upper", &JointLimits::Upper);
}

void Joint::Declare(ClassBuilder& c) {
  c.Field("ConnectedBody", &Joint::m_ConnectedBody);
  c.Field("Anchor", &Joint::m_Anchor);
  c.Field("ConnectedAnchor", &Joint::m_ConnectedAnchor);
}

RigidBody* Joint::GetConnectedBody() const { return m_ConnectedBody.Get(); }

void Joint::SetConnectedBody(RigidBody* body) {
  if (m_ConnectedBody == Ref<RigidBody>(body)) return;
  m_ConnectedBody = body;
  // The found anchor was in the space of the former body and means nothing to the new one.
  Forget();
}

Vector2 Joint::GetConnectedAnchor() const {
  // An anchor that was set comes first, then the one an earlier update found. Otherwise it is the
  // spot where the own anchor lies now, in the space of the connected body, or in the scene if
  // there is none.
  if (m_ConnectedAnchor) return *m_ConnectedAnchor;
  if (m_FoundAnchor) return *m_FoundAnchor;
  Vector2 point = GetTransform().PointToScene(m_Anchor).XY();
  if (!m_ConnectedBody) return point;
  Affine2D placement = Affine2D::Of(m_ConnectedBody->GetTransform().GetMatrix());
  return placement.HasInverse() ? placement.InverseVector(point - placement.Origin) : Vector2();
}

void Joint::OnPresenceChanged(bool isPresent) {
  // A point of the scene is stale once a pooled object is placed anew; one on a body goes along with that.
  if (m_ConnectedBody)
    Release();
  else
    Forget();
  PhysicsSystem::Get().SetPresent(*this, isPresent);
}

void Joint::Forget() {
  Release();
  m_FoundAnchor.reset();
}

void Joint::Release() {
  // Box2D destroys the joints of a body along with it, so the pointers are used only while both
  // bodies are there.
  if (m_Bodies[0] && m_Bodies[1])
    for (b2Joint* joint : m_Joints) m_Bodies[0]->Get().GetWorld()->DestroyJoint(joint);
  m_Joints.clear();
  m_Bodies[0] = m_Bodies[1] = nullptr;
}

void Joint::Update(Simulation& simulation) {
  RigidBody* ownBody = GetComponent<RigidBody>();
  SimulatedBody* own = ownBody ? simulation.Prepare(*ownBody) : nullptr;
  SimulatedBody* connected = nullptr;
  // A reference that was never set means the ground. One whose body has gone matches neither case,
  // so connected stays null and the joint lets go.
  if (m_ConnectedBody)
    connected = simulation.Prepare(*m_ConnectedBody);
  else if (m_ConnectedBody == Ref<RigidBody>())
    connected = &simulation.GetGround();
  if (!own || !connected || own == connected) return Release();

  // Fixed before the next check, so that two bodies that are not dynamic still settle where they
  // are joined.
  m_FoundAnchor = GetConnectedAnchor();
  // It could move neither, and Box2D would come to numbers that are not finite.
  if (own->Get().GetType() != b2_dynamicBody && connected->Get().GetType() != b2_dynamicBody)
    return Release();
  const Vector2 anchors[] = {own->GetScaling().Point(m_Anchor),
                             connected->GetScaling().Point(*m_FoundAnchor)};
  // Levers of such a length would overflow in the solver.
  float span = Vector2::Distance(own->GetPose().Position, connected->GetPose().Position);
  // Negated to catch sums that are not numbers as well. The found anchor is dropped too, and is
  // found afresh once the bodies are near enough.
  if (!(span + anchors[0].Length() + anchors[1].Length() < MaxSpan)) return Forget();
  // The small tolerance keeps rounding from rebuilding the joint in each update, which would wake
  // both bodies every time.
  if (m_Bodies[0] != own || m_Bodies[1] != connected ||
      Vector2::Distance(anchors[0], m_Anchors[0]) + Vector2::Distance(anchors[1], m_Anchors[1]) > 1e-3f) {
    Release();
    m_Bodies[0] = own;
    m_Bodies[1] = connected;
    std::ranges::copy(anchors, m_Anchors);
    Join({&own->Get(), anchors[0]}, {&connected->Get(), anchors[1]});
  }
  Tune();
}

b2Joint& Joint::Add(b2JointDef& definition, const End& a, const End& b) {
  definition.bodyA = a.Body;
  definition.bodyB = b.Body;
  a.Body->SetAwake(true);
  b.Body->SetAwake(true);
  return *m_Joints.emplace_back(a.Body->GetWorld()->CreateJoint(&definition));
}

b2DistanceJoint& Joint::AddLink(const End& a, const End& b, float length, bool isSpring) {
  b2DistanceJointDef link;
  link.localAnchorA = ToBox2D(a.Anchor);
  link.localAnchorB = ToBox2D(b.Anchor);
  link.length = std::isfinite(length) ? length : 0;
  // Equal bounds make a rigid rod. A spring may range from 0 to Endless, and its stiffness draws
  // it to the length.
  link.minLength = isSpring ? 0 : link.length;
  link.maxLength = isSpring ? Endless : link.length;
  return static_cast<b2DistanceJoint&>(Add(link, a, b));
}

void Joint::TuneSpring(b2DistanceJoint& spring, float frequency, float damping) {
  // It depends on the masses too.
  float stiffness, friction;
  b2LinearStiffness(stiffness, friction, frequency, damping, spring.GetBodyA(), spring.GetBodyB());
  // Unchanged values return here, so that a spring at rest lets its bodies sleep.
  if (stiffness == spring.GetStiffness() && friction == spring.GetDamping()) return;
  spring.SetStiffness(stiffness);
  spring.SetDamping(friction);
  // Box2D would let a parked car sleep on.
  spring.GetBodyA()->SetAwake(true);
  spring.GetBodyB()->SetAwake(true);
}

}  // namespace Engine
