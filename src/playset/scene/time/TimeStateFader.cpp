/*
 * Shows a blend's progress as the alpha of a renderer's colour, in its material if there is one
 * and otherwise in the renderer's own overrides.
 */
#include "playset/scene/time/TimeStateFader.h"

#include "engine/core/Fields.h"
#include "engine/drawing/Material.h"

using namespace Engine;

namespace KippoPlayset::Time {

void TimeStateFader::Declare(ClassBuilder& c) {
  TimeStateBlend::Declare(c);
  c.Field("OpaqueTime", &TimeStateFader::m_FullTime);
  c.Field("Renderer", &TimeStateFader::m_Renderer);
}

void TimeStateFader::Show(float progress) {
  // Culling: a sky that cannot be seen would still cost its pixels.
  m_Renderer->SetEnabled(progress > 0);
  if (Material* material = m_Renderer->GetMaterial())
    return material->SetColor(material->GetColor().WithAlpha(progress));
  MaterialProperties& overrides = m_Renderer->GetOverrides();
  // Only the alpha is replaced: a tint set earlier keeps its other channels, and without one the
  // default colour is used.
  const Color* tint = overrides.FindColor("Color");
  overrides.SetColor("Color", (tint ? *tint : Color()).WithAlpha(progress));
}

}  // namespace KippoPlayset::Time

ENGINE_CLASS(KippoPlayset::Time::TimeStateFader)
