#pragma once

#include <vector>

#include "playsets/kestrow/pitstop/bezier/BezierCurve.h"

namespace Kestrow::PitStop::Wash {

// A curve as a polyline, by adaptive subdivision: the middle of each chord lies within 0.01 / resolution of
// the curve, so a straight stretch has only its ends.
//
//   for (Vector2 point : BezierEnumerator(curve, 1)) ...
class BezierEnumerator {
 public:
  BezierEnumerator() = default;
  // The range of the curve's parameter is clamped to 0..1, and put in order.
  BezierEnumerator(const BezierCurve& curve, float resolution, Engine::Vector2 range = {0, 1}) {
    Sample(curve, resolution, range);
  }
  // The same in the memory that it has, for a curve that changes in every frame.
  void Sample(const BezierCurve& curve, float resolution, Engine::Vector2 range = {0, 1});

  size_t GetCount() const { return m_Points.size(); }
  auto begin() const { return m_Points.begin(); }
  auto end() const { return m_Points.end(); }

 private:
  // Adds what follows the last point, which lies at `from`, up to and with the point at `to`.
  void Refine(const BezierCurve& curve, float from, float to, float tolerance, int depth);

  std::vector<Engine::Vector2> m_Points;
};

}  // namespace Kestrow::PitStop::Wash
