/*
 * Blends the two neighbouring pairs at the current progress and writes the result to the renderers
 * as overrides, anew each frame, so a changed progress shows without a further call.
 */
#include "utils/effects/TwoColorGradient.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace KippoUtils {

void TwoColorGradient::Pair::Declare(ClassBuilder& c) {
  c.Field("TopColor", &Pair::TopColor);
  c.Field("BottomColor", &Pair::BottomColor);
}

void TwoColorGradient::Declare(ClassBuilder& c) {
  c.Field("Interval", &TwoColorGradient::m_Interval);
  c.Field("Pairs", &TwoColorGradient::m_Pairs);
}

TwoColorGradient::Pair TwoColorGradient::GetColors() const {
  // Without this, size() - 1 below would wrap around for an empty list.
  if (m_Pairs.empty()) return {{0, 0, 0}, {1, 1, 1}};
  const float position = Clamp01(m_Interval) * static_cast<float>(m_Pairs.size() - 1);
  const float before = std::floor(position), after = std::ceil(position);
  const Pair &from = m_Pairs[static_cast<size_t>(before)], &to = m_Pairs[static_cast<size_t>(after)];
  // Exactly on a pair, before equals after, and the small addend avoids 0 / 0. With three pairs
  // and an interval of 0.25 the position is 0.5, about halfway between the first two.
  const float share = (position - before + 0.0001f) / (after - before + 0.0001f);
  return {Color::Lerp(from.TopColor, to.TopColor, share),
          Color::Lerp(from.BottomColor, to.BottomColor, share)};
}

void TwoColorGradient::OnFrame() {
  const Pair colors = GetColors();
  for (Renderer& renderer : m_Renderers) {
    renderer.GetOverrides().SetColor("_TopColor", colors.TopColor);
    renderer.GetOverrides().SetColor("_BottomColor", colors.BottomColor);
  }
}

}  // namespace KippoUtils
