/*
 * Evaluates a curve and measures its control polygon, both governed by the point count.
 */
#include "playsets/kestrow/pitstop/bezier/BezierCurve.h"

#include "utils/math/MathUtil.h"

using namespace Engine;
using KippoUtils::MathUtil;

namespace Kestrow::PitStop::Wash {

Vector2 BezierCurve::PointAt(float t) const {
  auto [a, b, c, d] = m_Points;
  t = Clamp01(t);
  // With three points the fourth array slot is only padding and must stay out of the formula.
  return (m_PointCount == 3 ? MathUtil::Bezier(a, b, c, t) : MathUtil::Bezier(a, b, c, d, t)).XY();
}

float BezierCurve::GetDistance() const {
  float distance = 0;
  for (size_t i = 1; i < m_PointCount; ++i) distance += Vector2::Distance(m_Points[i - 1], m_Points[i]);
  return distance;
}

}  // namespace Kestrow::PitStop::Wash
