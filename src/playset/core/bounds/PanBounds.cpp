/*
 * Measures the overshoot of a point past the pan range, and splits it at the bleed limit.
 */
#include "playset/core/bounds/PanBounds.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace KippoPlayset::Panning {

void PanBounds::Declare(ClassBuilder& c) {
  c.Field("MarginLeft", &PanBounds::m_MarginLeft);
  c.Field("MarginRight", &PanBounds::m_MarginRight);
  c.Field("BleedLimit", &PanBounds::m_BleedLimit);
}

// Past an end, the y of the point stays in the result.
Vector2 PanBounds::GetBleed(Vector2 point) const {
  if (point.X > GetMarginRight().X) return point - GetMarginRight();
  if (point.X < GetMarginLeft().X) return point - GetMarginLeft();
  return {};
}

Vector2 PanBounds::GetBleedRemaining(Vector2 point) const {
  Vector2 bleed = GetBleed(point);
  // With a limit of 1, a bleed of 0.25 leaves 0.75, and one of 3 gives -2, which points back.
  return bleed.Normalized() * m_BleedLimit - bleed;
}

Vector2 PanBounds::GetOverbleed(Vector2 point) const {
  Vector2 bleed = GetBleed(point);
  return bleed - bleed.ClampedToLength(m_BleedLimit);
}

}  // namespace KippoPlayset::Panning

ENGINE_CLASS(KippoPlayset::Panning::PanBounds)
