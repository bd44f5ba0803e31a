#pragma once

#include <optional>
#include <vector>

#include "engine/physics/simulation/SimulatedBody.h"

namespace Engine {

class Collider;
class RigidBody;
class Simulation;

// The Box2D fixtures of one collider. Nobody tells it of moves, new parents or layers: it looks for them
// before each step, and makes its fixtures anew when they no longer fit.
class SimulatedCollider {
 public:
  explicit SimulatedCollider(Collider& collider) : m_Collider(collider) {}
  ~SimulatedCollider();
  static SimulatedCollider& Of(b2Fixture& fixture) {
    return *reinterpret_cast<SimulatedCollider*>(fixture.GetUserData().pointer);
  }

  void Update(Simulation& simulation);
  void MarkStale() { m_IsStale = true; }

  Collider& GetCollider() const { return m_Collider; }
  RigidBody* GetOwner() const;
  int GetLayer() const { return m_Layer; }
  // Unique, and the same in every run. It changes with the owner.
  uint64_t GetNumber() const { return m_Number; }

 private:
  void RemoveFixtures();
  void AddFixtures();
  void AddFixture(const b2Shape& shape);
  void AddPolygon(const std::vector<Vector2>& corners);
  void AddChain(const std::vector<Vector2>& points);

  Collider& m_Collider;
  Ref<RigidBody> m_Owner;
  uint64_t m_Number = 0;
  // Without an owner it has a static body of its own.
  std::optional<SimulatedBody> m_OwnBody;
  Ref<SimulatedBody> m_Body;
  std::vector<b2Fixture*> m_Fixtures;

  // What the fixtures were made from.
  Affine2D m_Placement;
  uint32_t m_TransformVersion = 0, m_ShapeVersion = 0;
  int m_Layer = 0;
  bool m_IsStale = true;
};

}  // namespace Engine
