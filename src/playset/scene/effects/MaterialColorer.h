#pragma once

#include <string>

#include "engine/drawing/Renderer.h"
#include "engine/scene/Lookup.h"

namespace KippoPlayset::Effects::Color {

// Tints one renderer, that of its own object unless the scene names one, and leaves the shared material
// alone. Nothing is shown when the material lacks the property.
class MaterialColorer final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);
  Engine::Color GetColor() const { return m_Color; }
  void SetColor(Engine::Color color);
  void OnCreate() override { ApplyColor(); }

 private:
  void ApplyColor();

  Engine::OnSelf<Engine::Renderer> m_Renderer{this};
  std::string m_PropertyName = "Color";
  Engine::Color m_Color;
};

}  // namespace KippoPlayset::Effects::Color
