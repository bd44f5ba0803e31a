/*
 * Samples a Bezier curve at five points, closes the outline with one more corner and gives it to
 * the polygon collider, which is added if there is none.
 */
#include "playsets/kestrow/road/stunts/StuntRampCollider.h"

#include "engine/physics/Collider.h"
#include "utils/math/MathUtil.h"

using namespace Engine;

namespace Kestrow {

void StuntRampCollider::Declare(ClassBuilder& c) {
  c.Field("Size", &StuntRampCollider::m_Size);
  c.Field("ControlA", &StuntRampCollider::m_ControlA);
  c.Field("ControlB", &StuntRampCollider::m_ControlB);
}

void StuntRampCollider::UpdateCollider() {
  // For a size of 4 by 2, the curve runs from (-2, 0) to (2, 2), and the negated foot adds (2, 0).
  Vector2 foot(-m_Size.X / 2, 0);
  std::vector<Vector2> points;
  for (float t : {0.0f, 0.25f, 0.5f, 0.75f, 1.0f})
    points.push_back(foot +
                     m_Size * KippoUtils::MathUtil::Bezier({}, m_ControlA, m_ControlB, {1, 1}, t).XY());
  points.push_back(-foot);
  GetSceneObject().GetOrAddComponent<PolygonCollider>().SetPoints(std::move(points));
}

}  // namespace Kestrow

ENGINE_CLASS(Kestrow::StuntRampCollider)
