/*
 * Stores each joint twice, as the end of one curve and the start of the next, and writes to both
 * copies when it moves.
 */
#include "playsets/kestrow/pitstop/bezier/BezierPath.h"

using namespace Engine;

namespace Kestrow::PitStop::Wash {

std::vector<Vector2> BezierPath::GetPoints() const {
  std::vector<Vector2> all;
  for (const BezierCurve& curve : m_Curves) {
    if (!all.empty()) all.pop_back();
    all.insert(all.end(), curve.GetPoints().begin(), curve.GetPoints().end());
  }
  return all;
}

int BezierPath::AddCurve(BezierCurve curve) {
  std::vector<Vector2> before = GetPoints();
  if (!before.empty()) {
    std::span<Vector2> points = curve.GetPoints();
    Vector2 joint = before.back(), shift = joint - points[0];
    for (Vector2& point : points) point += shift;
    // The new handle mirrors the old one across the joint: joint (1, 1) and old handle (0, 1) give
    // (2, 1).
    points[1] = 2 * joint - before[before.size() - 2];
  }
  m_Curves.push_back(curve);
  return std::max(static_cast<int>(before.size()) - 1, 0);
}

void BezierPath::MovePoint(int index, Vector2 position) {
  if (index < 0) return;
  // A joint belongs to the curve that ends there.
  size_t at = 0, k = static_cast<size_t>(index);
  // Two cubic curves have points 0 to 6. Index 3 stays with the first curve as its end; 4 becomes
  // point 1 of the second. So k is 0 only at the start of the path.
  for (; at < m_Curves.size() && k >= m_Curves[at].GetPoints().size(); ++at)
    k -= m_Curves[at].GetPoints().size() - 1;
  if (at == m_Curves.size()) return;

  std::span<Vector2> own = m_Curves[at].GetPoints(), previous, next;
  if (at > 0) previous = m_Curves[at - 1].GetPoints();
  if (at + 1 < m_Curves.size()) next = m_Curves[at + 1].GetPoints();
  Vector2 shift = position - own[k];
  own[k] = position;

  if (k == 0) own[1] += shift;
  if (k == 1 && !previous.empty()) {
    previous.back() = own[0];
    previous[previous.size() - 2] = 2 * own[0] - position;
  }
  if (k == own.size() - 1) own[k - 1] += shift;
  // Only the last handle and the end go on. A quadratic curve's single handle also passed the test
  // for k == 1, so it is mirrored at both joints.
  if (next.empty() || k + 2 < own.size()) return;
  next[0] = own.back();
  next[1] = k == own.size() - 1 ? next[1] + shift : 2 * own.back() - position;
}

}  // namespace Kestrow::PitStop::Wash
