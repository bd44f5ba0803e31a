/*
 * Tests points of the scene against flat shapes and finds the boxes around them. Contains takes a
 * point back into the object's own plane and leaves the answer to the shape's ContainsLocal, while
 * GetBounds goes from the shape out to the scene. Both read the transform at each call, so a moved
 * object needs no update here.
 */
#include "engine/input/Collider.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Fields.h"
#include "engine/scene/Transform.h"

namespace Engine {

void Collider::Declare(ClassBuilder& c) { c.Field("Offset", &Collider::m_Offset); }

bool Collider::Contains(Vector2 scenePoint) const {
  // The shape as it lies in the picture: x and y of the object's own plane, seen along z.
  const Matrix4& matrix = GetTransform().GetMatrix();
  // The object's x axis lands on (a, c) in the scene and its y axis on (b, d).
  float a = matrix.M[0], b = matrix.M[4], c = matrix.M[1], d = matrix.M[5];
  float determinant = a * d - b * c;
  // Nothing is left of it to touch.
  if (determinant == 0) return false;
  Vector2 p = scenePoint - matrix.Translation().XY();
  // The inverse of the 2 by 2 matrix, written out. At a plain scale of 2 the determinant is 4, and
  // p = (3, 1) gives (6 / 4, 2 / 4) = (1.5, 0.5).
  Vector2 local((d * p.X - b * p.Y) / determinant, (a * p.Y - c * p.X) / determinant);
  return ContainsLocal(local - m_Offset);
}

Bounds Collider::GetSceneBounds(Rect local) const {
  return Bounds{local.Center() + m_Offset, local.Size() / 2}.Moved(GetTransform().GetMatrix());
}

void CircleCollider::Declare(ClassBuilder& c) {
  Collider::Declare(c);
  c.Field("Radius", &CircleCollider::m_Radius);
}

float CircleCollider::GetSceneRadius() const {
  const Matrix4& matrix = GetTransform().GetMatrix();
  // With a radius of 0.5 and a scale of (2, 3) this is 1.5.
  return m_Radius * std::max(matrix.Vector({1, 0}).XY().Length(), matrix.Vector({0, 1}).XY().Length());
}

bool CircleCollider::ContainsLocal(Vector2 point) const {
  // Measured in the scene, where the shape is a circle. In the object's own space an uneven scale
  // would make it an ellipse.
  return GetTransform().VectorToScene(point).XY().Length() <= GetSceneRadius();
}

Bounds CircleCollider::GetBounds() const {
  float radius = GetSceneRadius();
  return {GetTransform().PointToScene(GetOffset()), {radius, radius}};
}

void BoxCollider::Declare(ClassBuilder& c) {
  Collider::Declare(c);
  c.Field("Size", &BoxCollider::m_Size);
}

bool BoxCollider::ContainsLocal(Vector2 point) const {
  // The edge belongs to the box. A negative size contains nothing.
  return std::abs(point.X) <= m_Size.X / 2 && std::abs(point.Y) <= m_Size.Y / 2;
}

Bounds BoxCollider::GetBounds() const {
  return GetSceneBounds({-m_Size.X / 2, -m_Size.Y / 2, m_Size.X, m_Size.Y});
}

void PolygonCollider::Declare(ClassBuilder& c) {
  Collider::Declare(c);
  c.Field("Points", &PolygonCollider::m_Points);
}

bool PolygonCollider::ContainsLocal(Vector2 point) const {
  // Inside when a line to the right crosses the outline an odd number of times.
  bool isInside = false;
  // Starts with the edge from the last point to the first, which closes the outline. Without
  // points the subtraction wraps around, but the loop does not run.
  for (size_t i = 0, before = m_Points.size() - 1; i < m_Points.size(); before = i++) {
    Vector2 from = m_Points[before], to = m_Points[i];
    // A corner exactly at the point's height counts as below, so two edges that meet there are not
    // both counted by mistake. It also skips level edges, which would divide by zero in the next
    // line.
    if ((from.Y > point.Y) == (to.Y > point.Y)) continue;
    if (point.X < from.X + (to.X - from.X) * (point.Y - from.Y) / (to.Y - from.Y)) isInside = !isInside;
  }
  return isInside;
}

Bounds PolygonCollider::GetBounds() const {
  const Transform& transform = GetTransform();
  // Without points the box has no size and lies at the offset.
  if (m_Points.empty()) return {transform.PointToScene(GetOffset()), {}};
  Bounds bounds{transform.PointToScene(m_Points[0] + GetOffset()), {}};
  for (Vector2 point : m_Points) bounds.Encapsulate(transform.PointToScene(point + GetOffset()));
  return bounds;
}

}  // namespace Engine

ENGINE_CLASS(Engine::CircleCollider)
ENGINE_CLASS(Engine::BoxCollider)
ENGINE_CLASS(Engine::PolygonCollider)
