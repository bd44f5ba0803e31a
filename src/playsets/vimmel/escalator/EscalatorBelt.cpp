/*
 * Converts a distance into a share of the path and hands it to the treads. Each tread wraps its
 * own progress and asks back through CalculateTreadPosition where that is. Progress runs along x,
 * not along the slope, so treads cover steep stretches faster.
 */
#include "playsets/vimmel/escalator/EscalatorBelt.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace Vimmel::Spots {

void EscalatorBelt::Declare(ClassBuilder& c) {
  c.Field("PathPoints", &EscalatorBelt::m_PathPoints);
  c.Field("PathSmoothing", &EscalatorBelt::m_PathSmoothing);
}

float EscalatorBelt::GetSpan() const {
  return m_PathPoints.empty() ? 0 : GetPathPoint(m_PathPoints.size() - 1).X - GetPathPoint(0).X;
}

void EscalatorBelt::Move(float amount) {
  const float span = GetSpan();
  // A positive span also means at least two points, which CalculatePoint needs.
  if (span <= 0) return;
  if (m_Treads.empty()) {
    const std::vector<EscalatorTread*> treads = GetComponentsInChildren<EscalatorTread>();
    m_Treads.assign(treads.begin(), treads.end());
    // Four treads start at 0, 0.25, 0.5 and 0.75.
    for (size_t i = 0; i < treads.size(); ++i)
      treads[i]->SetProgress(static_cast<float>(i) / static_cast<float>(treads.size()));
  }
  for (const Ref<EscalatorTread>& tread : m_Treads) tread->SetProgress(tread->GetProgress() + amount / span);
}

Vector2 EscalatorBelt::CalculateTreadPosition(float progress) const {
  // The mean of two points on one straight is on it; across a corner it cuts inside. On (0,0),
  // (5,0), (10,5) with smoothing 0.1, progress 0.5 averages (4,0) and (6,1) to (5,0.5).
  return (CalculatePoint(progress - m_PathSmoothing) + CalculatePoint(progress + m_PathSmoothing)) / 2;
}

Vector2 EscalatorBelt::CalculatePoint(float t) const {
  const float x = GetPathPoint(0).X + t * GetSpan();
  size_t end = 1;
  while (end + 1 < m_PathPoints.size() && x > GetPathPoint(end).X) ++end;
  const Vector2 a = GetPathPoint(end - 1), b = GetPathPoint(end);
  // Unclamped, since smoothing samples below 0 and above 1. Points of equal x would divide by
  // zero.
  return a.X == b.X ? Vector2(x, b.Y) : Vector2::LerpUnclamped(a, b, (x - a.X) / (b.X - a.X));
}

}  // namespace Vimmel::Spots

ENGINE_CLASS(Vimmel::Spots::EscalatorBelt)
