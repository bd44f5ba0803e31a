/*
 * Bakes the gradients into one texture and passes it to the renderer's overrides together with the
 * progress. Later changes of progress set a single number and leave the texture alone.
 */
#include "utils/components/ColorRamp.h"

#include "engine/assets/AssetStore.h"
#include "engine/core/Fields.h"

using namespace Engine;

namespace KippoUtils {

void ColorRamp::Declare(ClassBuilder& c) {
  c.Field("Interval", &ColorRamp::m_Interval);
  c.Field("GradientColors", &ColorRamp::m_GradientColors);
  c.Field("Renderer", &ColorRamp::m_Renderer);
}

void ColorRamp::SetProgress(float progress) {
  m_Interval = Clamp01(progress);
  if (m_Renderer) m_Renderer->GetOverrides().SetFloat("_Progress", m_Interval);
}

void ColorRamp::CreateColorRamp() {
  if (!m_Renderer) return;
  if (m_GradientColors.empty())
    m_GradientColors.push_back(Engine::Gradient({{0, {0, 0, 0}}, {1, {1, 1, 1}}}));
  std::vector<Color32> pixels;
  // Pixels go row by row, with one for each gradient. Row 0 samples at 0 and row 127 at 127 / 127
  // = 1, so both ends are met exactly.
  for (int row = 0; row < GRADIENT_MAX_COLORS; ++row)
    for (const Engine::Gradient& gradient : m_GradientColors)
      pixels.push_back(gradient.Evaluate(static_cast<float>(row) / (GRADIENT_MAX_COLORS - 1)));
  // Another call refills the same texture.
  if (!m_ColorRamp) m_ColorRamp = &AssetStore::Get().Create<Texture>("Color ramp");
  m_ColorRamp->SetPixels(static_cast<int>(m_GradientColors.size()), GRADIENT_MAX_COLORS, std::move(pixels));
  m_Renderer->GetOverrides().SetTexture("_MainTex", m_ColorRamp);
  // Clamps and applies a progress that was set as a field.
  SetProgress(m_Interval);
}

void ColorRamp::OnDestroy() { Destroy(m_ColorRamp.Get()); }

}  // namespace KippoUtils
