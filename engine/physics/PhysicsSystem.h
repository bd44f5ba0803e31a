#pragma once

#include <memory>
#include <vector>

#include "engine/frame/World.h"
#include "engine/physics/PoseInterpolation.h"
#include "engine/physics/PresenceList.h"

namespace Engine {

class Collider;
class Joint;
class RigidBody;
class Simulation;

// Knows the colliders, bodies and joints that are switched on, and steps the simulation. While there is no
// body it does nothing: colliders that serve only touches and queries cost their place in a list.
class PhysicsSystem final : public WorldSystem {
 public:
  static PhysicsSystem& Get() { return World::Current().GetSystem<PhysicsSystem>(); }
  PhysicsSystem();
  ~PhysicsSystem() override;

  void SetPresent(Collider& collider, bool isPresent);
  void SetPresent(RigidBody& body, bool isPresent);
  void SetPresent(Joint& joint, bool isPresent);
  const PresenceList<Collider>& GetColliders() const { return m_Colliders; }
  const PresenceList<Joint>& GetJoints() const { return m_Joints; }
  // The list holds until the next call.
  const std::vector<RigidBody*>& SortBodiesParentsFirst();

  // Made on first use.
  Simulation& GetSimulation();
  void EndContacts(const Collider& collider);

  void OnPhysicsStep() override;

 private:
  PresenceList<Collider> m_Colliders;
  PresenceList<RigidBody> m_Bodies;
  PresenceList<Joint> m_Joints;
  std::vector<RigidBody*> m_Sorted;
  // For each of them the count of its parents, and its place in m_Bodies.
  std::vector<std::pair<int, ptrdiff_t>> m_Depths;
  std::unique_ptr<Simulation> m_Simulation;
  PoseInterpolation m_PoseInterpolation;
};

}  // namespace Engine
