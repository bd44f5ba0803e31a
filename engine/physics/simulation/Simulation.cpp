/*
 * Runs a physics step by bringing a Box2D world up to date with bodies, colliders and joints,
 * stepping it and handing the results back. Step takes the rules first, since ShouldCollide reads
 * m_Rules while Box2D steps, and bodies before colliders, since a body's new copy marks the
 * colliders below it stale and the collider pass then updates them. The Prepare methods make a
 * copy on first use and otherwise refresh it.
 */
#include "engine/physics/simulation/Simulation.h"

#include "engine/physics/Collider.h"
#include "engine/physics/PhysicsSystem.h"
#include "engine/physics/RigidBody.h"
#include "engine/physics/joints/Joint.h"
#include "engine/physics/simulation/SimulatedCollider.h"

namespace Engine {

Simulation::Simulation() {
  // Box2D keeps both as bare pointers. m_Contacts is declared before m_World and so outlives it.
  m_World.SetContactFilter(this);
  m_World.SetContactListener(&m_Contacts);
}

bool Simulation::ShouldCollide(b2Fixture* a, b2Fixture* b) {
  if (!m_Rules.Layers.Contains(SimulatedCollider::Of(*a).GetLayer(), SimulatedCollider::Of(*b).GetLayer()))
    return false;
  // Box2D asks once for each new pair. It would let a body sleep on in something static that has come to it.
  bool isStatic = a->GetBody()->GetType() == b2_staticBody || b->GetBody()->GetType() == b2_staticBody;
  if (isStatic && !a->IsSensor() && !b->IsSensor())
    for (b2Fixture* fixture : {a, b}) fixture->GetBody()->SetAwake(true);
  return true;
}

void Simulation::MarkStale(Collider& collider) {
  if (collider.m_Simulated) collider.m_Simulated->MarkStale();
}

SimulatedBody* Simulation::Prepare(RigidBody& body) {
  if (!body.m_IsInPlay) return nullptr;
  if (!body.m_Simulated) {
    // Type and frozen rotation are handed over only here, when the copy is made; later calls just
    // sync the transform.
    b2BodyType type = body.IsDynamic()     ? b2_dynamicBody
                      : body.IsKinematic() ? b2_kinematicBody
                                           : b2_staticBody;
    body.m_Simulated = std::make_unique<SimulatedBody>(m_World, type, body.m_IsRotationFrozen);
    // They may have belonged to a body further up.
    for (Collider* collider : body.GetComponentsInChildren<Collider>()) MarkStale(*collider);
  }
  body.m_Simulated->SyncFrom(body.GetTransform());
  return body.m_Simulated.get();
}

void Simulation::Prepare(Collider& collider) {
  if (!collider.m_Simulated) collider.m_Simulated = std::make_unique<SimulatedCollider>(collider);
  collider.m_Simulated->Update(*this);
}

SimulatedBody& Simulation::PrepareWithColliders(RigidBody& body) {
  SimulatedBody& simulated = *Prepare(body);
  body.GetSceneObject().VisitComponentsInChildren<Collider>(false, [&](Collider& collider) {
    if (collider.IsActiveAndEnabled()) Prepare(collider);
    return false;
  });
  // Mass comes after the colliders, so that it is spread over their present fixtures.
  simulated.SpreadMass(body.GetMass());
  return simulated;
}

void Simulation::Step(PhysicsSystem& system, float step) {
  const std::vector<RigidBody*>& bodies = system.SortBodiesParentsFirst();
  // Compared before m_Rules is overwritten. Box2D does not ask ShouldCollide again about pairs it
  // already has, so the colliders are marked stale to bring the new rules to them.
  bool hasNewRules = m_Rules != Physics::GetRules2D();
  m_Rules = Physics::GetRules2D();
  m_World.SetGravity(ToBox2D(m_Rules.Gravity));
  for (RigidBody* body : bodies) {
    Prepare(*body);
    body->m_IsAwake |= hasNewRules;
  }
  for (Collider* collider : system.GetColliders()) {
    if (hasNewRules) MarkStale(*collider);
    Prepare(*collider);
  }
  for (RigidBody* body : bodies) body->BeforeStep(step);
  for (Joint* joint : system.GetJoints()) joint->Update(*this);

  m_World.Step(step, m_Rules.VelocityIterations, m_Rules.PositionIterations);

  // Contacts are gathered first and told last, so that whoever is told finds each body past its
  // AfterStep.
  m_Contacts.Collect(m_World);
  for (RigidBody* body : bodies) body->AfterStep();
  m_Contacts.Tell();
}

}  // namespace Engine
