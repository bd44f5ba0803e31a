/*
 * Reads and sets the angle through the transform, and converts between the speed of the turn and
 * that of the end point. Only the angular velocity is stored; the linear one is worked out from
 * the lever at each call.
 */
#include "playset/core/rotation/Rotatable.h"

#include "engine/core/Fields.h"
#include "engine/scene/Transform.h"
#include "utils/math/MathUtil.h"

using namespace Engine;
using KippoUtils::MathUtil;

namespace KippoPlayset::Core {

void Rotatable::Declare(ClassBuilder& c) {
  c.Field("Mass", &Rotatable::m_Mass);
  c.Field("LocalEndPoint", &Rotatable::m_LocalEndPoint);
}

float Rotatable::GetDegrees() const { return MathUtil::WrappedAngle(GetTransform().GetLocalAngle()); }
float Rotatable::GetGlobalDegrees() const { return MathUtil::WrappedAngle(GetTransform().GetAngle()); }

void Rotatable::SetDegrees(float degrees) {
  GetTransform().SetLocalAngle(degrees);
  OnDidRotate.Raise(*this);
}

void Rotatable::SetGlobalDegrees(float degrees) {
  GetTransform().SetAngle(degrees);
  OnDidRotate.Raise(*this);
}

Vector2 Rotatable::GetPosition() const { return GetTransform().GetPosition().XY(); }
Vector2 Rotatable::GetRadialVector() const { return GetTransform().VectorToScene(m_LocalEndPoint).XY(); }

void Rotatable::SetLocalEndPoint(Vector2 point) {
  if (point.IsNear(m_LocalEndPoint)) return;
  m_LocalEndPoint = point;
  // Makes the next SetLocalLength take its direction from the new point.
  m_LocalRadialAxis = {};
}

void Rotatable::SetLocalLength(float length) {
  // Kept apart from the end point, which has no direction left once its length is 0.
  if (m_LocalRadialAxis.IsNearZero()) m_LocalRadialAxis = m_LocalEndPoint.Normalized();
  m_LocalEndPoint = m_LocalRadialAxis * length;
}

void Rotatable::SetAngularVelocity(float radians) {
  // 1.5 pi becomes -0.5 pi, which reaches the same angle in one step.
  m_AngularVelocity = MathUtil::WrappedPeriodic(radians, 2 * Pi);
}

Vector2 Rotatable::GetLinearVelocity() const {
  Vector2 radial = GetRadialVector();
  // The lever, turned a quarter anticlockwise: (2, 0) at 0.5 gives (0, 1).
  return Vector2(-radial.Y, radial.X) * m_AngularVelocity;
}

void Rotatable::SetLinearVelocity(Vector2 velocity) {
  Vector2 radial = GetRadialVector();
  float square = radial.LengthSquared();
  // The cross product drops what runs along the lever: (3, 1) on a lever of (2, 0) gives 2 / 4 =
  // 0.5.
  SetAngularVelocity(square == 0 ? 0 : Vector2::Cross(radial, velocity) / square);
}

}  // namespace KippoPlayset::Core

ENGINE_CLASS(KippoPlayset::Core::Rotatable)
