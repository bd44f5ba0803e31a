#include "titles/Gradient.h"

#include "engine/assets/AssetStore.h"
#include "engine/core/Fields.h"

using namespace Engine;

namespace Branding::Fennow {

void Gradient::Declare(ClassBuilder& c) {
  c.Field("Interval", &Gradient::m_Interval);
  c.Field("GradientColors", &Gradient::m_GradientColors);
}

void Gradient::OnStart() {
  CreateColorRamp();
  UpdateProgress();
}

void Gradient::SetProgress(float progress) {
  m_Interval = Clamp01(progress);
  UpdateProgress();
}

void Gradient::CreateColorRamp() {
  if (!m_Renderer) return;
  if (m_GradientColors.empty())
    m_GradientColors.push_back(Engine::Gradient({{0, {0, 0, 0}}, {1, {1, 1, 1}}}));
  std::vector<Color32> pixels;
  for (int row = 0; row < GRADIENT_MAX_COLORS; row++)
    for (const Engine::Gradient& gradient : m_GradientColors)
      pixels.push_back(Color32(gradient.Evaluate(static_cast<float>(row) / (GRADIENT_MAX_COLORS - 1))));
  m_ColorRamp = &AssetStore::Get().Create<Texture>("ColorRamp");
  m_ColorRamp->SetPixels(static_cast<int>(m_GradientColors.size()), GRADIENT_MAX_COLORS, std::move(pixels));
  m_Renderer->GetOverrides().SetTexture("_MainTex", m_ColorRamp.Get());
}

void Gradient::UpdateProgress() {
  if (m_Renderer) m_Renderer->GetOverrides().SetFloat("_Progress", m_Interval);
}

}  // namespace Branding::Fennow

ENGINE_CLASS(Branding::Fennow::Gradient)
