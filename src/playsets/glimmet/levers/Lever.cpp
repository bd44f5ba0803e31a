/*
 * Ties a lever to the spot manager, its grabbable and its spring. A drag becomes an angle round
 * the pivot that is added to the spring's rest angle, and a release goes on to the derived class,
 * which also has to apply the spring.
 */
#include "playsets/glimmet/levers/Lever.h"

#include "engine/core/Fields.h"
#include "engine/drawing/Camera.h"
#include "engine/scene/Transform.h"
#include "playset/core/spots/SpotManager.h"
#include "utils/math/MathUtil.h"

using namespace Engine;

namespace Glimmet::Spots {

void Lever::Declare(ClassBuilder& c) {
  c.Field("Grabbable", &Lever::m_Grabbable);
  c.Field("RotationSpring", &Lever::m_RotationSpring);
  c.Field("RestAngle", &Lever::m_RestAngle);
}

void Lever::OnEnable() {
  RegisterWith(KippoPlayset::Spots::SpotManager::GetInstance());
  Subscribe<&KippoPlayset::Core::Grabbable::OnRelease, &Lever::OnRelease>(m_Grabbable);
}

void Lever::SetTargetAngle(float angle) {
  if (m_RotationSpring) m_RotationSpring->SetRestAngle(angle);
}

// Touch and spring are used unchecked, so the caller tests for both first.
Vector2 Lever::DragLever(float least, float greatest) {
  const KippoTouch::Touch& touch = *m_Grabbable->GetTouch();
  Vector2 from = m_Grabbable->GetCamera()->ScreenToScene(touch.GetPreviousPosition()).XY();
  Vector2 to = m_Grabbable->GetTouchPosition();
  // Both points go through the same transform, so the lever's own rotation drops out of the
  // difference.
  const Transform& lever = m_RotationSpring->GetRotatable()->GetTransform();
  float turn =
      KippoUtils::MathUtil::SignedAngle(lever.PointFromScene(from).XY(), lever.PointFromScene(to).XY());
  // With limits 0 and 40, a target of 35 and a turn of 10 end at exactly 40.
  SetTargetAngle(std::clamp(GetTargetAngle() + turn, least, greatest));
  return to - from;
}

}  // namespace Glimmet::Spots
