/*
 * Keeps position, angles and scale relative to the parent and works out the place in the scene
 * from them on demand. Setters that change a value call Invalidate, which marks the matrices below
 * as stale too; GetMatrix rebuilds them from the top down when next asked. Rotations and angles in
 * the scene are found apart from the matrix, by walking up the parents and taking mirroring scales
 * into account.
 */
#include "engine/scene/Transform.h"

#include "engine/core/Fields.h"

namespace Engine {
namespace {

// -1 for each axis that a scale mirrors, else 1.
Vector3 GetMirror(Vector3 scale) {
  return {scale.X < 0 ? -1.0f : 1, scale.Y < 0 ? -1.0f : 1, scale.Z < 0 ? -1.0f : 1};
}

// The same for all that lies above an object.
Vector3 GetMirrorAbove(const SceneObject& object) {
  Vector3 mirror = Vector3::One();
  for (const SceneObject* above = object.GetParent(); above; above = above->GetParent())
    mirror = mirror * GetMirror(above->GetTransform().GetLocalScale());
  return mirror;
}

// In a mirror, things turn the other way round.
Quaternion Mirrored(const Quaternion& q, Vector3 m) {
  // With a mirror of (-1, 1, 1), X stays while Y and Z change sign, so a turn of 30 about z
  // becomes -30. Doing it twice gives back the original.
  return {q.X * m.Y * m.Z, q.Y * m.X * m.Z, q.Z * m.X * m.Y, q.W};
}

bool IsNothing(float scale) { return std::abs(scale) < 1e-8f; }

bool IsTilted(Vector3 angles) { return angles.X != 0 || angles.Y != 0; }

Vector3 Wrap(Vector3 angles) { return {WrapAngle(angles.X), WrapAngle(angles.Y), WrapAngle(angles.Z)}; }

}  // namespace

void Transform::Declare(ClassBuilder& c) {
  c.Field("Position", &Transform::m_Position);
  c.Field("Angles", &Transform::m_Angles);
  c.Field("Scale", &Transform::m_Scale);
}

const Transform* Transform::GetParent() const {
  const SceneObject* parent = GetSceneObject().GetParent();
  return parent ? &parent->GetTransform() : nullptr;
}

// Stopping at a stale matrix is right only because GetMatrix makes the parent's valid before its
// own: below a stale one there is nothing left to mark.
void Transform::Invalidate() {
  // Nobody has looked since the last move, as in a pool.
  if (!m_IsMatrixValid) return;
  ++m_Version;
  m_IsMatrixValid = false;
  const SceneObject& object = GetSceneObject();
  for (size_t i = 0; i < object.GetChildCount(); ++i) object.GetChild(i).GetTransform().Invalidate();
}

Quaternion Transform::GetLocalRotation() const {
  // The angles are noted in the same step, so the conversion runs again only after they differ.
  if (m_RotationAngles != m_Angles) m_Rotation = Quaternion::FromEuler(m_RotationAngles = m_Angles);
  return m_Rotation;
}

const Matrix4& Transform::GetMatrix() const {
  if (!m_IsMatrixValid) {
    m_Matrix = Matrix4::Placement(m_Position, GetLocalRotation(), m_Scale);
    if (const Transform* parent = GetParent()) m_Matrix = parent->GetMatrix() * m_Matrix;
    m_IsMatrixValid = true;
  }
  return m_Matrix;
}

bool Transform::IsCollapsed() const {
  for (const Transform* above = this; above; above = above->GetParent())
    if (IsNothing(above->m_Scale.X) || IsNothing(above->m_Scale.Y) || IsNothing(above->m_Scale.Z))
      return true;
  return false;
}

// With a scale of (2, 0, 1) the factors are (0.5, 0, 1), so the flat axis comes back as 0 rather
// than infinite. The local inverse stands left of the parent's, since undoing parent * local
// reverses the order.
Matrix4 Transform::GetInverseMatrix() const {
  if (!IsCollapsed()) return GetMatrix().Inverse();
  // The matrix is singular, so each placement is undone by itself.
  auto invert = [](float scale) { return IsNothing(scale) ? 0 : 1 / scale; };
  Matrix4 inverse = Matrix4::Placement({}, {}, {invert(m_Scale.X), invert(m_Scale.Y), invert(m_Scale.Z)}) *
                    Matrix4::Placement(m_Position, GetLocalRotation(), Vector3::One()).Inverse();
  const Transform* parent = GetParent();
  return parent ? inverse * parent->GetInverseMatrix() : inverse;
}

void Transform::SetLocalPosition(Vector3 position) {
  if (m_Position == position) return;
  m_Position = position;
  Invalidate();
}

void Transform::SetPosition(Vector3 position) {
  const Transform* parent = GetParent();
  SetLocalPosition(parent ? parent->PointFromScene(position) : position);
}

Vector3 Transform::GetLocalAngles() const { return Wrap(m_Angles); }
float Transform::GetLocalAngle() const { return WrapAngle(m_Angles.Z); }

// Angles are stored as given and wrapped only when read, so 370 after 10 counts as a change.
void Transform::SetLocalAngles(Vector3 degrees) {
  if (m_Angles == degrees) return;
  m_Angles = degrees;
  Invalidate();
}

Vector3 Transform::GetAngles() const {
  // Turns about z alone add up exactly; only others need the way over quaternions.
  Vector3 angles = m_Angles;
  for (const Transform* above = GetParent(); above; above = above->GetParent()) {
    Vector3 mirror = GetMirror(above->m_Scale);
    // Parents that neither turn nor mirror are passed over, so a tilted object below them still
    // keeps its exact angles.
    if (above->m_Angles == Vector3() && mirror == Vector3::One()) continue;
    if (IsTilted(angles) || IsTilted(above->m_Angles)) return GetRotation().ToEuler();
    // A child at 30 below a parent at 90 that is mirrored in x reads 90 - 30 = 60.
    angles.Z = above->m_Angles.Z + angles.Z * mirror.X * mirror.Y;
  }
  return Wrap(angles);
}

// Undoes the sum in GetAngles: to read 60 below that parent at 90, mirrored in x, the local angle
// becomes (60 - 90) * -1 = 30. Any tilt goes over quaternions instead.
void Transform::SetAngles(Vector3 degrees) {
  const Transform* parent = GetParent();
  Vector3 above = parent ? parent->GetAngles() : Vector3(), mirror = GetMirrorAbove(GetSceneObject());
  if (above == Vector3() && mirror == Vector3::One())
    SetLocalAngles(degrees);
  else if (!IsTilted(above) && !IsTilted(degrees))
    SetLocalAngles({0, 0, (degrees.Z - above.Z) * mirror.X * mirror.Y});
  else
    SetRotation(Quaternion::FromEuler(degrees));
}

void Transform::SetAngle(float degrees) {
  Vector3 angles = GetAngles();
  SetAngles({angles.X, angles.Y, degrees});
}

// At each level the rotation gathered so far is mirrored by the parent's scale before the parent's
// own turn is put in front.
Quaternion Transform::GetRotation() const {
  Quaternion rotation = GetLocalRotation();
  for (const Transform* above = GetParent(); above; above = above->GetParent())
    rotation = above->GetLocalRotation() * Mirrored(rotation, GetMirror(above->m_Scale));
  return rotation;
}

void Transform::SetRotation(const Quaternion& rotation) {
  const Transform* parent = GetParent();
  if (!parent) return SetLocalRotation(rotation);
  // Takes off the parent's rotation first, then mirrors by all scales above, which cancels the
  // mirroring that GetRotation applies.
  SetLocalRotation(Mirrored(parent->GetRotation().Inverse() * rotation, GetMirrorAbove(GetSceneObject())));
}

void Transform::SetRight(Vector3 direction) {
  if (direction.Normalized().IsNear({-1, 0}))
    SetAngles({0, 180, 0});
  else
    SetRotation(Quaternion::FromTo({1, 0}, direction));
}

// Half a turn about z round (1, 0) takes an object from (3, 0) to (-1, 0). The turn stands in
// front of the rotation because the axis is one of the scene.
void Transform::RotateAround(Vector3 point, Vector3 axis, float degrees) {
  Quaternion turn = Quaternion::FromAxis(axis, degrees);
  SetPosition(point + turn * (GetPosition() - point));
  SetRotation(turn * GetRotation());
}

void Transform::SetLocalScale(Vector3 scale) {
  if (m_Scale == scale) return;
  m_Scale = scale;
  Invalidate();
}

// Each axis is measured only along itself, so skew from a turned object below an uneven scale is
// left out. A mirrored axis can read negative.
Vector3 Transform::GetScale() const {
  if (!GetParent()) return m_Scale;
  // What the matrix does to the axes, seen along the axes of the rotation alone.
  Quaternion back = GetRotation().Inverse();
  const Matrix4& matrix = GetMatrix();
  return {(back * matrix.Vector({1, 0, 0})).X, (back * matrix.Vector({0, 1, 0})).Y,
          (back * matrix.Vector({0, 0, 1})).Z};
}

}  // namespace Engine

ENGINE_CLASS(Engine::Transform)
