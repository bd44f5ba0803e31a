/*
 * Writes a colour into the override properties of a renderer, once on creation and after that only
 * when the colour changes.
 */
#include "playset/scene/effects/MaterialColorer.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace KippoPlayset::Effects::Color {

void MaterialColorer::Declare(ClassBuilder& c) {
  c.Field("Renderer", &MaterialColorer::m_Renderer);
  c.Field("PropertyName", &MaterialColorer::m_PropertyName);
  c.Field("Color", &MaterialColorer::m_Color);
}

void MaterialColorer::SetColor(Engine::Color color) {
  // The new colour is stored before ApplyColor reads it; setting an equal colour writes nothing.
  if (std::exchange(m_Color, color) != color) ApplyColor();
}

void MaterialColorer::ApplyColor() {
  if (m_Renderer && m_Renderer->HasProperty(m_PropertyName))
    m_Renderer->GetOverrides().SetColor(m_PropertyName, m_Color);
}

}  // namespace KippoPlayset::Effects::Color

ENGINE_CLASS(KippoPlayset::Effects::Color::MaterialColorer)
