#pragma once

#include "engine/core/Math.h"

namespace Kestrow::Terrain {

class TileCurve;

// Walks evenly spaced points of a curve, from the start of a range to its end:
//
//   for (auto points = curve.GetPointsEnumerator(2); points.MoveNext();) Use(points.GetCurrent());
class TileCurvePointsEnumerator {
 public:
  // The range is clamped to the curve, and put in order.
  TileCurvePointsEnumerator(const TileCurve& curve, float resolution, Engine::Vector2 range);

  bool MoveNext() { return ++m_Index < m_Count; }
  int GetCount() const { return m_Count; }
  int GetIndex() const { return m_Index; }
  bool IsAtAnEnd() const { return m_Index == 0 || m_Index == m_Count - 1; }
  // How far it has come, from 0 to 1, and the curve's parameter there. A single point lies at the start.
  float GetProgress() const;
  float GetParameter() const { return Engine::Lerp(m_Range.X, m_Range.Y, GetProgress()); }
  Engine::Vector2 GetCurrent() const;

 private:
  const TileCurve& m_Curve;
  Engine::Vector2 m_Range;
  int m_Count;
  int m_Index = -1;
};

}  // namespace Kestrow::Terrain
