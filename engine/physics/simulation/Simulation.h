#pragma once

#include "engine/physics/PhysicsRules.h"
#include "engine/physics/simulation/ContactListener.h"
#include "engine/physics/simulation/SimulatedBody.h"

namespace Engine {

class PhysicsSystem;
class RigidBody;

// The Box2D world. Components and transforms are the truth and this is a copy, brought up to date before each
// step. No code of the app runs while Box2D steps.
class Simulation final : private b2ContactFilter {
 public:
  Simulation();

  void Step(PhysicsSystem& system, float step);
  // The body's copy, at its present place. Null while it is off.
  SimulatedBody* Prepare(RigidBody& body);
  // With its present shape and mass as well, for questions between two steps. It must be on.
  SimulatedBody& PrepareWithColliders(RigidBody& body);

  b2World& GetWorld() { return m_World; }
  // What joints without a connected body hold on to.
  SimulatedBody& GetGround() { return m_Ground; }
  ContactListener& GetContacts() { return m_Contacts; }
  uint64_t TakeNumber() { return ++m_LastNumber; }

 private:
  bool ShouldCollide(b2Fixture* a, b2Fixture* b) override;
  void Prepare(Collider& collider);
  static void MarkStale(Collider& collider);

  ContactListener m_Contacts;
  b2World m_World{{0, 0}};
  SimulatedBody m_Ground{m_World, b2_staticBody};
  // Those by which the fixtures were made.
  PhysicsRules2D m_Rules;
  uint64_t m_LastNumber = 0;
};

}  // namespace Engine
