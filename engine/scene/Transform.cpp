#include "engine/scene/Transform.h"

#include "engine/core/Fields.h"

namespace Engine {

void Transform::Declare(ClassBuilder& c) {
  c.Field("Position", &Transform::m_Position);
  c.Field("Angles", &Transform::m_Angles);
  c.Field("Scale", &Transform::m_Scale);
}

const Transform* Transform::GetParent() const {
  const SceneObject* parent = GetSceneObject().GetParent();
  return parent ? &parent->GetTransform() : nullptr;
}

void Transform::Invalidate() {
  ++m_Version;
  m_IsMatrixValid = false;
  const SceneObject& object = GetSceneObject();
  for (size_t i = 0; i < object.GetChildCount(); ++i) object.GetChild(i).GetTransform().Invalidate();
}

const Matrix4& Transform::GetMatrix() const {
  if (!m_IsMatrixValid) {
    m_Matrix = Matrix4::Placement(m_Position, GetLocalRotation(), m_Scale);
    if (const Transform* parent = GetParent()) m_Matrix = parent->GetMatrix() * m_Matrix;
    m_IsMatrixValid = true;
  }
  return m_Matrix;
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

Vector3 Transform::GetLocalAngles() const {
  return {WrapAngle(m_Angles.X), WrapAngle(m_Angles.Y), WrapAngle(m_Angles.Z)};
}
float Transform::GetLocalAngle() const { return WrapAngle(m_Angles.Z); }

void Transform::SetLocalAngles(Vector3 degrees) {
  if (m_Angles == degrees) return;
  m_Angles = degrees;
  Invalidate();
}

Vector3 Transform::GetAngles() const {
  // Turns about z alone add up exactly; only others need the way over quaternions.
  float z = 0;
  for (const Transform* transform = this; transform; transform = transform->GetParent()) {
    if (transform->m_Angles.X != 0 || transform->m_Angles.Y != 0) return GetRotation().ToEuler();
    z += transform->m_Angles.Z;
  }
  return {0, 0, WrapAngle(z)};
}

void Transform::SetAngles(Vector3 degrees) {
  const Transform* parent = GetParent();
  Vector3 above = parent ? parent->GetAngles() : Vector3();
  if (above.X == 0 && above.Y == 0 && degrees.X == 0 && degrees.Y == 0)
    SetLocalAngles({0, 0, degrees.Z - above.Z});
  else
    SetRotation(Quaternion::FromEuler(degrees));
}

void Transform::SetAngle(float degrees) {
  Vector3 angles = GetAngles();
  SetAngles({angles.X, angles.Y, degrees});
}

Quaternion Transform::GetRotation() const {
  const Transform* parent = GetParent();
  return parent ? parent->GetRotation() * GetLocalRotation() : GetLocalRotation();
}

void Transform::SetRotation(const Quaternion& rotation) {
  const Transform* parent = GetParent();
  SetLocalRotation(parent ? parent->GetRotation().Inverse() * rotation : rotation);
}

void Transform::SetLocalScale(Vector3 scale) {
  if (m_Scale == scale) return;
  m_Scale = scale;
  Invalidate();
}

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
