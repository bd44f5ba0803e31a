/*
 * Maps points between a straight picture and the scene by turning them about the origin before the
 * transform applies, or after it is undone.
 */
#include "playset/characters/bendy/BendyDock.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace KippoPlayset::Effects::Bendy {

void BendyDock::Declare(ClassBuilder& c) { c.Field("BendyMesh", &BendyDock::m_BendyMesh); }

Quaternion BendyDock::GetRotationAt(Vector2 local) const {
  // With 10 degrees per unit, height 2 turns by 20. Without a mesh nothing turns.
  return Quaternion::FromAxis({0, 0, 1}, m_BendyMesh ? local.Y * m_BendyMesh->GetBendAmount() : 0);
}

Vector2 BendyDock::TransformPoint(Vector2 local) const {
  return GetTransform().PointToScene(GetRotationAt(local) * Vector3(local)).XY();
}

Vector2 BendyDock::InverseTransformPoint(Vector2 point) const {
  Vector2 local = GetTransform().PointFromScene(point).XY();
  // The height is read after bending: (0, 2) turned by 20 degrees lies at about 1.88, so it turns
  // back by only 18.8.
  return (GetInverseRotationAt(local) * Vector3(local)).XY();
}

}  // namespace KippoPlayset::Effects::Bendy

ENGINE_CLASS(KippoPlayset::Effects::Bendy::BendyDock)
