/*
 * Answers where a collider lies in two ways. Contains and GetBounds work from the object's
 * transform at the time of the call, while GetShape writes points mapped by whatever placement the
 * caller passes. Contains takes the scene point back into the object's own space and leaves the
 * test to ContainsLocal of the concrete class. In all of these the offset counts in the object's
 * own units, so it turns and scales with the object.
 */
#include "engine/physics/Collider.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Fields.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/physics/Affine2D.h"
#include "engine/physics/ColliderShape.h"
#include "engine/physics/PhysicsSystem.h"
#include "engine/physics/RigidBody.h"
#include "engine/physics/simulation/SimulatedCollider.h"
#include "engine/scene/Transform.h"

namespace Engine {
namespace {

// The offset is added before the placement: at a quarter turn to the left, point (1, 0) with
// offset (0, 1) becomes (1, 1) and then (-1, 1). Radius is not touched.
void FillShape(ColliderShape::Form kind, std::span<const Vector2> points, Vector2 offset,
               const Affine2D& placement, ColliderShape& shape) {
  shape.Kind = kind;
  shape.Points.clear();
  for (Vector2 point : points) shape.Points.push_back(placement.Point(point + offset));
}

}  // namespace

void Collider::Declare(ClassBuilder& c) {
  c.Field("Offset", &Collider::m_Offset);
  c.Field("IsTrigger", &Collider::m_IsTrigger);
  c.Field("Material", &Collider::m_Material);
}

Collider::Collider() = default;
Collider::~Collider() = default;

void Collider::OnPresenceChanged(bool isPresent) {
  // Dropped on arrival as well as on leaving, so no simulated copy outlives a change of presence.
  m_Simulated.reset();
  PhysicsSystem::Get().SetPresent(*this, isPresent);
}

// Not when its presence ends: no code of the app may run then.
void Collider::OnDisable() { PhysicsSystem::Get().EndContacts(*this); }

RigidBody* Collider::GetBody() const {
  // The search begins at the own object. A body that is switched off does not end it; the next one
  // above may still be found.
  for (const SceneObject* object = &GetSceneObject(); object; object = object->GetParent())
    if (RigidBody* body = object->GetComponent<RigidBody>(); body && body->IsEnabled()) return body;
  return nullptr;
}

bool Collider::Contains(Vector2 scenePoint) const {
  Affine2D placement = Affine2D::Of(GetTransform().GetMatrix());
  // InverseVector divides by the determinant, so HasInverse must come first; a scale of 0 thus
  // contains nothing. With the object at (10, 0), scale 2 and offset (1, 0), scene point (12, 0)
  // becomes (1, 0) and, less the offset, the middle (0, 0).
  return placement.HasInverse() &&
         ContainsLocal(placement.InverseVector(scenePoint - placement.Origin) - m_Offset);
}

Bounds Collider::GetSceneBounds(Rect local) const {
  return Bounds{local.Center() + m_Offset, local.Size() / 2}.Transformed(GetTransform().GetMatrix());
}

void CircleCollider::Declare(ClassBuilder& c) {
  Collider::Declare(c);
  c.Field("Radius", &CircleCollider::m_Radius);
}

float CircleCollider::GetSceneRadius() const {
  return m_Radius * Affine2D::Of(GetTransform().GetMatrix()).LargerScale();
}

// Measured in scene lengths, as an uneven scale would otherwise make an ellipse of it. At scale
// (2, 1) and radius 0.5 the scene radius is 1, so the local point (0, 0.9) is inside.
bool CircleCollider::ContainsLocal(Vector2 point) const {
  return GetTransform().VectorToScene(point).XY().Length() <= GetSceneRadius();
}

Bounds CircleCollider::GetBounds() const {
  float radius = GetSceneRadius();
  return {GetTransform().PointToScene(GetOffset()), {radius, radius}};
}

void CircleCollider::GetShape(const Affine2D& placement, ColliderShape& shape) const {
  shape.Kind = ColliderShape::Form::Circle;
  // Exactly one point must remain, as ColliderShape takes Points[0] for the centre.
  shape.Points.assign(1, placement.Point(GetOffset()));
  shape.Radius = m_Radius * placement.LargerScale();
}

void BoxCollider::Declare(ClassBuilder& c) {
  Collider::Declare(c);
  c.Field("Size", &BoxCollider::m_Size);
}

void BoxCollider::FitToMesh() {
  const MeshRenderer* renderer = GetComponent<MeshRenderer>();
  if (!renderer || !renderer->GetMesh()) return;
  const Bounds bounds = renderer->GetMesh()->GetBounds();
  SetOffset(bounds.Center.XY());
  SetSize(bounds.Size().XY());
}

bool BoxCollider::ContainsLocal(Vector2 point) const {
  return std::abs(point.X) <= m_Size.X / 2 && std::abs(point.Y) <= m_Size.Y / 2;
}

Bounds BoxCollider::GetBounds() const {
  return GetSceneBounds({-m_Size.X / 2, -m_Size.Y / 2, m_Size.X, m_Size.Y});
}

void BoxCollider::GetShape(const Affine2D& placement, ColliderShape& shape) const {
  Vector2 half = m_Size / 2;
  // The corners follow the outline; in another order the sides would cross.
  const Vector2 corners[] = {-half, {half.X, -half.Y}, half, {-half.X, half.Y}};
  FillShape(ColliderShape::Form::Polygon, corners, GetOffset(), placement, shape);
}

void PolygonCollider::Declare(ClassBuilder& c) {
  Collider::Declare(c);
  c.Field("Points", &PolygonCollider::m_Points);
}

bool PolygonCollider::ContainsLocal(Vector2 point) const { return Encloses(m_Points, point); }

Bounds PolygonCollider::GetBounds() const {
  const Transform& transform = GetTransform();
  if (m_Points.empty()) return {transform.PointToScene(GetOffset()), {}};
  // Starting from a corner instead of a default box keeps the origin out of the result. It needs
  // the check for emptiness above.
  Bounds bounds{transform.PointToScene(m_Points[0] + GetOffset()), {}};
  for (Vector2 point : m_Points) bounds.Encapsulate(transform.PointToScene(point + GetOffset()));
  return bounds;
}

void PolygonCollider::GetShape(const Affine2D& placement, ColliderShape& shape) const {
  FillShape(ColliderShape::Form::Polygon, m_Points, GetOffset(), placement, shape);
}

void EdgeCollider::Declare(ClassBuilder& c) {
  Collider::Declare(c);
  c.Field("Points", &EdgeCollider::m_Points);
}

void EdgeCollider::SetPoints(std::vector<Vector2> points) {
  Change(m_Points, std::move(points));
  m_Box.reset();
}

Bounds EdgeCollider::GetBounds() const {
  // The box is kept in the object's own space and without the offset, so only new points make it
  // stale; GetSceneBounds adds offset and transform at each call.
  if (!m_Box) {
    Bounds local{m_Points.empty() ? Vector2() : m_Points[0], {}};
    for (Vector2 point : m_Points) local.Encapsulate(Vector3(point));
    m_Box = {local.Min().X, local.Min().Y, local.Size().X, local.Size().Y};
  }
  return GetSceneBounds(*m_Box);
}

void EdgeCollider::GetShape(const Affine2D& placement, ColliderShape& shape) const {
  // The order of the points decides which side stops bodies. Mirrored left to right, (-0.5, 0),
  // (0.5, 0) would run to the left; reversed, it runs to the right again.
  FillShape(ColliderShape::Form::Chain, m_Points, GetOffset(), placement, shape);
  // In a mirror, its upper side is still the one that carries.
  if (placement.Determinant() < 0) std::ranges::reverse(shape.Points);
}

}  // namespace Engine

ENGINE_CLASS(Engine::CircleCollider)
ENGINE_CLASS(Engine::BoxCollider)
ENGINE_CLASS(Engine::PolygonCollider)
ENGINE_CLASS(Engine::EdgeCollider)
