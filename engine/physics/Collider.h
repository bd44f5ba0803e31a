#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "engine/assets/AssetHandle.h"
#include "engine/core/Math.h"
#include "engine/physics/PhysicsMaterial.h"
#include "engine/scene/Component.h"

namespace Engine {

class RigidBody;
class SimulatedCollider;
struct Affine2D;
struct ColliderShape;
template <class T>
class PresenceList;

// A flat shape. It says whether a point of the scene lies in it, at its object's present place, also while it
// is off. While it is on, queries find it (Queries.h) and bodies meet it. A scale of 0 leaves nothing of it.
class Collider : public Component {
 public:
  static void Declare(ClassBuilder& c);
  Collider();
  ~Collider() override;
  void OnDisable() override;

  // The nearest body that is switched on, on its object or above. Without one it stands still.
  RigidBody* GetBody() const;
  bool Contains(Vector2 scenePoint) const;
  // The box around it in the scene.
  virtual Bounds GetBounds() const = 0;
  // Moves the shape against its object.
  Vector2 GetOffset() const { return m_Offset; }
  void SetOffset(Vector2 offset) { Change(m_Offset, offset); }
  // A trigger stops nothing and weighs nothing; it only tells what overlaps it.
  bool IsTrigger() const { return m_IsTrigger; }
  void SetTrigger(bool isTrigger) { Change(m_IsTrigger, isTrigger); }

  // Fills in its geometry, as the placement maps it from its object's own space.
  virtual void GetShape(const Affine2D& placement, ColliderShape& shape) const = 0;

 protected:
  void OnPresenceChanged(bool isPresent) override;
  // A point in the object's own space, less the offset.
  virtual bool ContainsLocal(Vector2 point) const = 0;
  Bounds GetSceneBounds(Rect local) const;
  template <class T>
  void Change(T& member, T value) {
    if (member == value) return;
    member = std::move(value);
    ++m_Version;
  }

 private:
  friend class PresenceList<Collider>;
  friend class SimulatedCollider;
  friend class Simulation;

  Vector2 m_Offset;
  bool m_IsTrigger = false;
  // None stands for the values that a new material has.
  AssetHandle<PhysicsMaterial> m_Material;
  // Counts the changes, so that the simulation knows when its copy is stale.
  uint32_t m_Version = 0;
  size_t m_ListIndex = 0;
  // Made lazily, and only while there are bodies.
  std::unique_ptr<SimulatedCollider> m_Simulated;
};

class CircleCollider final : public Collider {
 public:
  static void Declare(ClassBuilder& c);
  // It stays a circle: of an uneven scale the larger side counts.
  float GetRadius() const { return m_Radius; }
  void SetRadius(float radius) { Change(m_Radius, radius); }
  Bounds GetBounds() const override;
  void GetShape(const Affine2D& placement, ColliderShape& shape) const override;

 private:
  bool ContainsLocal(Vector2 point) const override;
  float GetSceneRadius() const;
  float m_Radius = 0.5f;
};

class BoxCollider final : public Collider {
 public:
  static void Declare(ClassBuilder& c);
  Vector2 GetSize() const { return m_Size; }
  void SetSize(Vector2 size) { Change(m_Size, size); }
  // For one that code adds: takes the size and the middle of the mesh that its object shows, if it shows one.
  void FitToMesh();
  Bounds GetBounds() const override;
  void GetShape(const Affine2D& placement, ColliderShape& shape) const override;

 private:
  bool ContainsLocal(Vector2 point) const override;
  Vector2 m_Size{1, 1};
};

// It may be concave, but must not cross itself.
class PolygonCollider final : public Collider {
 public:
  static void Declare(ClassBuilder& c);
  const std::vector<Vector2>& GetPoints() const { return m_Points; }
  void SetPoints(std::vector<Vector2> points) { Change(m_Points, std::move(points)); }
  Bounds GetBounds() const override;
  void GetShape(const Affine2D& placement, ColliderShape& shape) const override;

 private:
  bool ContainsLocal(Vector2 point) const override;
  std::vector<Vector2> m_Points;
};

// A line through points, such as a road. It contains nothing, and stops bodies on one side only: from above
// when the points run to the right. Wheels roll smoothly from one edge to the next.
class EdgeCollider final : public Collider {
 public:
  static void Declare(ClassBuilder& c);
  const std::vector<Vector2>& GetPoints() const { return m_Points; }
  void SetPoints(std::vector<Vector2> points);
  Bounds GetBounds() const override;
  void GetShape(const Affine2D& placement, ColliderShape& shape) const override;

 private:
  bool ContainsLocal(Vector2) const override { return false; }
  std::vector<Vector2> m_Points{{-0.5f, 0}, {0.5f, 0}};
  // Around the points; cached, as every ray asks every edge of a long road.
  mutable std::optional<Rect> m_Box;
};

}  // namespace Engine
