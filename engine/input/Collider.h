#pragma once

#include <vector>

#include "engine/core/Math.h"
#include "engine/scene/Component.h"

namespace Engine {

// A flat shape that says whether a point of the scene lies in it, at its object's present place, also while
// it is off.
class Collider : public Component {
 public:
  static void Declare(ClassBuilder& c);

  bool Contains(Vector2 scenePoint) const;
  // The box around it in the scene.
  virtual Bounds GetBounds() const = 0;
  // Moves the shape against its object.
  Vector2 GetOffset() const { return m_Offset; }
  void SetOffset(Vector2 offset) { m_Offset = offset; }

 protected:
  // A point in the object's own space, less the offset.
  virtual bool ContainsLocal(Vector2 point) const = 0;
  Bounds GetSceneBounds(Rect local) const;

 private:
  Vector2 m_Offset;
};

class CircleCollider final : public Collider {
 public:
  static void Declare(ClassBuilder& c);
  // It stays a circle: of an uneven scale the larger side counts.
  float GetRadius() const { return m_Radius; }
  void SetRadius(float radius) { m_Radius = radius; }
  Bounds GetBounds() const override;

 private:
  bool ContainsLocal(Vector2 point) const override;
  float GetSceneRadius() const;
  float m_Radius = 0.5f;
};

class BoxCollider final : public Collider {
 public:
  static void Declare(ClassBuilder& c);
  Vector2 GetSize() const { return m_Size; }
  void SetSize(Vector2 size) { m_Size = size; }
  Bounds GetBounds() const override;

 private:
  bool ContainsLocal(Vector2 point) const override;
  Vector2 m_Size{1, 1};
};

class PolygonCollider final : public Collider {
 public:
  static void Declare(ClassBuilder& c);
  const std::vector<Vector2>& GetPoints() const { return m_Points; }
  void SetPoints(std::vector<Vector2> points) { m_Points = std::move(points); }
  Bounds GetBounds() const override;

 private:
  bool ContainsLocal(Vector2 point) const override;
  std::vector<Vector2> m_Points;
};

}  // namespace Engine
