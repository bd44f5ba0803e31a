/*
 * Turns a step index into a parameter of the curve, and that into a point. The count is fixed on
 * construction: a distance of 50 at resolution 2, over the range 0.25 to 0.75, gives 50 points.
 */
#include "playsets/kestrow/road/tiles/TileCurvePointsEnumerator.h"

#include "playsets/kestrow/road/tiles/TileCurve.h"

using namespace Engine;

namespace Kestrow::Terrain {

TileCurvePointsEnumerator::TileCurvePointsEnumerator(const TileCurve& curve, float resolution, Vector2 range)
    : m_Curve(curve),
      m_Range(Clamp01(std::min(range.X, range.Y)), Clamp01(std::max(range.X, range.Y))),
      m_Count(static_cast<int>(std::ceil(curve.GetDistance() * resolution * (m_Range.Y - m_Range.X)))) {}

float TileCurvePointsEnumerator::GetProgress() const {
  // Dividing by one less than the count puts the last point exactly on the end: 5 points lie at 0,
  // 0.25, 0.5, 0.75 and 1. A single point would divide by zero.
  return m_Count > 1 ? Clamp01(static_cast<float>(m_Index) / static_cast<float>(m_Count - 1)) : 0;
}

Vector2 TileCurvePointsEnumerator::GetCurrent() const { return m_Curve.PointAt(GetParameter()); }

}  // namespace Kestrow::Terrain
