#pragma once

#include <vector>

#include "playsets/kestrow/pitstop/bezier/BezierCurve.h"

namespace Kestrow::PitStop::Wash {

// Curves joined end to end, a spline whose joints stay smooth while its points are moved. Its points are
// those of all curves, each joint counted once.
class BezierPath {
 public:
  std::span<BezierCurve> GetCurves() { return m_Curves; }
  std::span<const BezierCurve> GetCurves() const { return m_Curves; }
  std::vector<Engine::Vector2> GetPoints() const;

  // Moves a copy of the curve to the end of the path, and lets it go on in the same direction. Answers the
  // index of its first point.
  int AddCurve(BezierCurve curve);
  // An end or a joint takes its handles along; a handle mirrors the one beyond its joint. An index that is no
  // point does nothing.
  void MovePoint(int index, Engine::Vector2 position);

 private:
  std::vector<BezierCurve> m_Curves;
};

}  // namespace Kestrow::PitStop::Wash
