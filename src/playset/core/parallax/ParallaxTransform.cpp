/*
 * Keeps an object's place in parallax space and moves the object to the projection of it. Places
 * are stored relative to the parallax parent, and the absolute ones are worked out by going up
 * through GetParallaxParent, which also gives the object its first place and converts it when the
 * parent changes. ApplyParallaxPosition leads from parallax space to the scene,
 * RefreshParallaxPosition back; both go down through m_ParallaxChildren, parents first, since a
 * child's place depends on the one above.
 */
#include "playset/core/parallax/ParallaxTransform.h"

#include "engine/core/Fields.h"
#include "engine/scene/Transform.h"

using namespace Engine;

namespace KippoPlayset::Parallax {

void ParallaxTransform::Declare(ClassBuilder& c) {
  c.Field("LocalParallaxDepth", &ParallaxTransform::m_StartDepth);
  c.Field("LocalParallaxPosition", &ParallaxTransform::m_StartPosition);
  c.Field("Projector", &ParallaxTransform::m_Projector);
}

// ---- The tree ----

void ParallaxTransform::OnEnable() {
  // GetParallaxParent adds it only when the parent has changed, so one enabled again below the
  // same parent has to be added here.
  if (ParallaxTransform* parent = GetParallaxParent()) parent->m_ParallaxChildren.Add(*this);
  ApplyParallaxPosition();
}

void ParallaxTransform::OnDisable() {
  if (m_ParallaxParent) m_ParallaxParent->m_ParallaxChildren.Remove(*this);
}

ParallaxTransform* ParallaxTransform::GetParallaxParent() {
  SceneObject* above = GetSceneObject().GetParent();
  if (m_IsPlaced && m_TransformParent == above) return m_ParallaxParent.Get();
  m_TransformParent = above;
  ParallaxTransform* previous = m_ParallaxParent.Get();
  ParallaxTransform* current = above ? above->GetComponentInParents<ParallaxTransform>() : nullptr;
  // Another parent object below the same parallax parent changes nothing, as the local place is
  // relative to the latter.
  if (m_IsPlaced && current == previous) return current;

  m_ParallaxParent = current;
  if (previous) previous->m_ParallaxChildren.Remove(*this);
  if (current && IsActiveAndEnabled()) current->m_ParallaxChildren.Add(*this);
  // The parent and m_IsPlaced are set before the place is, because the setters and
  // DeriveParallaxPosition call this method again and must get the early return. After a change of
  // parent, the previous one turns the local place into an absolute one, which is then stored
  // against the current: without turn or scale, (1, 0) below a parent at (5, 0) is (6, 0), and
  // becomes (4, 0) below one at (2, 0).
  if (!std::exchange(m_IsPlaced, true))
    SetPositionAndDepth(m_StartPosition ? *m_StartPosition : DeriveParallaxPosition(m_StartDepth),
                        m_StartDepth);
  else if (previous)
    SetPositionAndDepth(previous->TransformParallaxPoint(m_LocalParallaxPosition),
                        previous->TransformParallaxDepth(m_LocalParallaxDepth));
  else
    SetPositionAndDepth(m_LocalParallaxPosition, m_LocalParallaxDepth);
  return current;
}

// ---- Parallax space ----

void ParallaxTransform::SetPositionAndDepth(Vector2 position, float depth) {
  SetParallaxPosition(position);
  SetParallaxDepth(depth);
}

// Finds the place whose projection is where the object lies now, for a file that gives no
// position. Without a projector that is the scene position itself.
Vector2 ParallaxTransform::DeriveParallaxPosition(float depth) {
  if (!m_Projector) return GetPosition();
  ParallaxTransform* parent = GetParallaxParent();
  ParallaxTransform* top = m_Projector->GetComponent<ParallaxTransform>();
  if (!parent || !top || top == this) return m_Projector->InverseProjectPoint(GetPosition(), depth);
  // Worked out for a view at 0, so that it makes no difference how far the scene has been panned by now.
  Vector2 pan = top->GetParallaxPosition();
  // The focal point is left out, since only the offset from the parent object is added to this.
  Vector2 parentPosition =
      m_Projector->ProjectVector(parent->GetParallaxPosition() - pan, parent->GetParallaxDepth());
  // With a focal length of 1, an object at depth 1 that lies 2 to the right of a parent at the
  // view's origin gets 2 * 2 = 4, which projects to 2 again. A pan of 3 makes that 7, projected at
  // 3.5: it has gone half as far as the pan.
  return pan +
         m_Projector->InverseProjectVector(parentPosition + GetPosition() - parent->GetPosition(), depth);
}

Vector2 ParallaxTransform::TransformParallaxPoint(Vector2 local) {
  return GetParallaxPosition() + GetTransform().VectorToScene(local).XY();
}

Vector2 ParallaxTransform::InverseTransformParallaxPoint(Vector2 point) {
  return GetTransform().VectorFromScene(point - GetParallaxPosition()).XY();
}

// The depth goes through the transform as a z vector, so scale counts: at depth 3 with a z scale
// of 2, a local depth of 1 is 5.
float ParallaxTransform::TransformParallaxDepth(float local) {
  return GetParallaxDepth() + GetTransform().VectorToScene({0, 0, local}).Z;
}

float ParallaxTransform::InverseTransformParallaxDepth(float depth) {
  return GetTransform().VectorFromScene({0, 0, depth - GetParallaxDepth()}).Z;
}

Vector2 ParallaxTransform::GetParallaxPosition() {
  ParallaxTransform* parent = GetParallaxParent();
  return parent ? parent->TransformParallaxPoint(m_LocalParallaxPosition) : m_LocalParallaxPosition;
}

void ParallaxTransform::SetParallaxPosition(Vector2 position) {
  ParallaxTransform* parent = GetParallaxParent();
  m_LocalParallaxPosition = parent ? parent->InverseTransformParallaxPoint(position) : position;
}

float ParallaxTransform::GetParallaxDepth() {
  ParallaxTransform* parent = GetParallaxParent();
  return parent ? parent->TransformParallaxDepth(m_LocalParallaxDepth) : m_LocalParallaxDepth;
}

void ParallaxTransform::SetParallaxDepth(float depth) {
  ParallaxTransform* parent = GetParallaxParent();
  m_LocalParallaxDepth = parent ? parent->InverseTransformParallaxDepth(depth) : depth;
}

// Its first look for a parent would put it back to where the file has it, so that comes first.
void ParallaxTransform::SetLocalParallaxPosition(Vector2 position) {
  GetParallaxParent();
  m_LocalParallaxPosition = position;
}

void ParallaxTransform::SetLocalParallaxDepth(float depth) {
  GetParallaxParent();
  m_LocalParallaxDepth = depth;
}

// ---- The scene ----

Vector2 ParallaxTransform::GetPosition() const { return GetTransform().GetPosition().XY(); }

void ParallaxTransform::SetPosition(Vector2 position) {
  Vector2 way = position - GetPosition();
  // By a local step, which leaves z exactly as it is.
  if (const SceneObject* above = GetSceneObject().GetParent())
    way = above->GetTransform().VectorFromScene(way).XY();
  GetTransform().SetLocalPosition(GetTransform().GetLocalPosition() + Vector3(way));
}

void ParallaxTransform::SetDepth(float depth) { GetTransform().SetPosition({GetPosition(), depth}); }

void ParallaxTransform::SetLocalPosition(Vector2 position) {
  GetTransform().SetLocalPosition({position, GetTransform().GetLocalPosition().Z});
}

void ParallaxTransform::SetLocalDepth(float depth) {
  GetTransform().SetLocalPosition({GetTransform().GetLocalPosition().XY(), depth});
}

Vector2 ParallaxTransform::GetWayToProjection() {
  // No way to go means that nothing is moved or refreshed, so RefreshParallaxPosition reaches its
  // use of m_Projector only when there is one.
  if (!m_Projector) return {};
  return m_Projector->ProjectPoint(GetParallaxPosition(), GetParallaxDepth()) - GetPosition();
}

bool ParallaxTransform::MoveToProjection() {
  Vector2 way = GetWayToProjection();
  if (way.IsNearZero()) return false;
  SetPosition(GetPosition() + way);
  // Raised after the move, so that a listener such as ParallaxAnchor reads the new place.
  OnDidParallax.Raise(*this);
  return true;
}

// If this one is in place the walk ends here, so a change made only to one below needs a call on
// that one.
void ParallaxTransform::ApplyParallaxPosition() {
  if (MoveToProjection()) ApplyChildParallaxPositions();
}

// Only the position follows; the depth stays. With a focal length of 1 and the focal point at 0,
// an object at (3, 0) and depth 1 gets the place (6, 0).
void ParallaxTransform::RefreshParallaxPosition() {
  if (!GetWayToProjection().IsNearZero())
    SetParallaxPosition(m_Projector->InverseProjectPoint(GetPosition(), GetParallaxDepth()));
  // The children come after it because their absolute places, and so their projections, shift with
  // its own.
  m_ParallaxChildren.ForEach([](ParallaxTransform& child) { child.RefreshParallaxPosition(); });
}

void ParallaxTransform::ApplyChildParallaxPositions() {
  m_ParallaxChildren.ForEach([](ParallaxTransform& child) {
    // One at its parent's depth has come along by itself, which says nothing of those below it.
    child.MoveToProjection();
    child.ApplyChildParallaxPositions();
  });
}

}  // namespace KippoPlayset::Parallax

ENGINE_CLASS(KippoPlayset::Parallax::ParallaxTransform)
