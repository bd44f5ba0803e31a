/*
 * Flattens a curve by halving its parameter range until each chord passes the tolerance test or
 * the depth limit is reached.
 */
#include "playsets/kestrow/pitstop/bezier/BezierEnumerator.h"

using namespace Engine;

namespace Kestrow::PitStop::Wash {

void BezierEnumerator::Sample(const BezierCurve& curve, float resolution, Vector2 range) {
  float from = Clamp01(std::min(range.X, range.Y)), to = Clamp01(std::max(range.X, range.Y));
  m_Points.assign(1, curve.PointAt(from));
  // Resolution 2 allows a gap of 0.005; 0 allows an infinite one, so only the two ends remain.
  Refine(curve, from, to, resolution == 0 ? INFINITY : std::abs(0.01f / resolution), 0);
}

void BezierEnumerator::Refine(const BezierCurve& curve, float from, float to, float tolerance, int depth) {
  // Rounding may never get within a tiny tolerance.
  constexpr int MaxDepth = 12;
  float middle = (from + to) / 2;
  Vector2 last = curve.PointAt(to);
  if (depth < MaxDepth &&
      Vector2::Distance((m_Points.back() + last) / 2, curve.PointAt(middle)) > tolerance) {
    // This half must come first: it leaves the point at `middle` as m_Points.back(), where the
    // other half starts.
    Refine(curve, from, middle, tolerance, depth + 1);
    Refine(curve, middle, to, tolerance, depth + 1);
  } else {
    m_Points.push_back(last);
  }
}

}  // namespace Kestrow::PitStop::Wash
