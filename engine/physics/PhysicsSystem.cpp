/*
 * Keeps lists of the colliders, bodies and joints that are present, and drives the simulation from
 * the fixed physics step. Components enter and leave through SetPresent, and the presence of at
 * least one body also decides whether pose interpolation is hooked to drawing. The simulation is
 * made on demand, so a world without bodies need not have one.
 */
#include "engine/physics/PhysicsSystem.h"

#include "engine/drawing/DrawingSystem.h"
#include "engine/physics/Collider.h"
#include "engine/physics/RigidBody.h"
#include "engine/physics/joints/Joint.h"
#include "engine/physics/simulation/Simulation.h"

namespace Engine {

PhysicsSystem::PhysicsSystem() = default;
PhysicsSystem::~PhysicsSystem() = default;

void PhysicsSystem::SetPresent(Collider& collider, bool isPresent) { m_Colliders.Set(collider, isPresent); }
void PhysicsSystem::SetPresent(Joint& joint, bool isPresent) { m_Joints.Set(joint, isPresent); }

void PhysicsSystem::SetPresent(RigidBody& body, bool isPresent) {
  DrawingSystem& drawing = DrawingSystem::Get();
  // Tested before and after the change, so the hooks are added with the first body and removed
  // with the last.
  if (m_Bodies.IsEmpty()) {
    drawing.BeforeDrawing.Add<&PoseInterpolation::Apply>(m_PoseInterpolation);
    drawing.AfterDrawing.Add<&PoseInterpolation::Restore>(m_PoseInterpolation);
  }
  m_Bodies.Set(body, isPresent);
  if (m_Bodies.IsEmpty()) {
    drawing.BeforeDrawing.Remove<&PoseInterpolation::Apply>(m_PoseInterpolation);
    drawing.AfterDrawing.Remove<&PoseInterpolation::Restore>(m_PoseInterpolation);
  }
}

const std::vector<RigidBody*>& PhysicsSystem::SortBodiesParentsFirst() {
  m_Depths.clear();
  for (const RigidBody* body : m_Bodies) {
    int depth = 0;
    for (const SceneObject* object = &body->GetSceneObject(); object; object = object->GetParent()) ++depth;
    // A root object has depth 1 and its child 2. The index breaks ties, so equal depths keep the
    // order of the list.
    m_Depths.emplace_back(depth, std::ssize(m_Depths));
  }
  std::ranges::sort(m_Depths);
  m_Sorted.clear();
  for (auto [depth, index] : m_Depths) m_Sorted.push_back(m_Bodies.begin()[index]);
  return m_Sorted;
}

Simulation& PhysicsSystem::GetSimulation() {
  if (!m_Simulation) m_Simulation = std::make_unique<Simulation>();
  return *m_Simulation;
}

void PhysicsSystem::EndContacts(const Collider& collider) {
  if (m_Simulation) m_Simulation->GetContacts().End(collider);
}

void PhysicsSystem::OnPhysicsStep() {
  // The last body may have left contacts behind that are still to be ended.
  if (m_Bodies.IsEmpty() && (!m_Simulation || m_Simulation->GetContacts().IsEmpty())) return;
  GetSimulation().Step(*this, Time::GetFixedStep());
}

}  // namespace Engine
