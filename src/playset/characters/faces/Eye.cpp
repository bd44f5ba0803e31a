/*
 * Eases the pupil towards the offset for a look direction, in the space of its parent and at an
 * unchanged Z.
 */
#include "playset/characters/faces/Eye.h"

#include "engine/core/Fields.h"
#include "engine/scene/Transform.h"

using namespace Engine;

namespace KippoPlayset::Rigs {

void Eye::Declare(ClassBuilder& c) {
  c.Field("Shape", &Eye::m_Shape);
  c.Field("Pupil", &Eye::m_Pupil);
  c.Field("PupilResponse", &Eye::m_PupilResponse);
}

void Eye::ApplyLookVector(Vector2 lookVector) {
  if (!m_Shape || !m_Pupil) return;
  Transform& pupil = m_Pupil->GetTransform();
  Vector3 position = pupil.GetLocalPosition();
  // Each call covers a share of what remains: at 0.25, about 32% of the way is left after four
  // calls.
  pupil.SetLocalPosition(
      {Vector2::LerpUnclamped(position.XY(), CalculateTargetPupilOffset(lookVector), m_PupilResponse),
       position.Z});
}

Vector2 Eye::CalculateTargetPupilOffset(Vector2 lookVector) const {
  if (const SceneObject* parent = m_Pupil->GetSceneObject().GetParent())
    lookVector = parent->GetTransform().DirectionFromScene(lookVector).XY();
  Bounds shape = m_Shape->GetMeshBounds();
  float margin = m_Pupil->GetMeshBounds().Extents.X;
  // With half-heights of 0.1 for a narrowed eye and 0.2 for the pupil, the difference of -0.1
  // becomes 0. Otherwise the pupil would move against the look.
  return shape.Center.XY() +
         Vector2(shape.Extents.X - margin, std::max(0.0f, shape.Extents.Y - margin)) * lookVector;
}

}  // namespace KippoPlayset::Rigs

ENGINE_CLASS(KippoPlayset::Rigs::Eye)
