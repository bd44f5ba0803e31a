/*
 * Converts between a transform and the flat pose that physics uses, and compares two such poses.
 */
#include "engine/physics/Pose.h"

#include "engine/physics/Affine2D.h"
#include "engine/scene/Transform.h"

namespace Engine {

Pose Pose::Of(const Transform& transform) { return {transform.GetPosition().XY(), transform.GetAngle()}; }

void Pose::ApplyTo(Transform& transform) const {
  Vector3 local(Position, transform.GetLocalPosition().Z);
  if (const SceneObject* parent = transform.GetSceneObject().GetParent()) {
    const Matrix4& above = parent->GetTransform().GetMatrix();
    Affine2D flat = Affine2D::Of(above);
    // Under a parent without an inverse no local position can be found, so nothing is changed, not
    // even the angle.
    if (!flat.HasInverse()) return;
    local = {flat.InverseVector(Position - above.Point({0, 0, local.Z}).XY()), local.Z};
  }
  transform.SetLocalPosition(local);
  transform.SetAngle(Angle);
  // Kept as they read, so that they can be put back to the last bit after drawing.
  transform.SetLocalAngles(transform.GetLocalAngles());
}

bool Pose::IsNear(const Pose& other) const {
  // The tolerance grows with the distance from the origin, as float rounding does: at (1000, 0) it
  // is 0.0001 + 0.0005 = 0.0006.
  float rounding = 1e-4f + 5e-7f * (std::abs(Position.X) + std::abs(Position.Y));
  return (Position - other.Position).LengthSquared() <= rounding * rounding &&
         std::abs(DeltaAngle(Angle, other.Angle)) <= 0.005f;
}

}  // namespace Engine
