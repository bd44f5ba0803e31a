/*
 * Declares the fields of styles and skins under fixed names, provides the default skin and looks
 * up further styles by name.
 */
#include "engine/gui/GuiSkin.h"

#include "engine/core/Fields.h"

namespace Engine {

void GuiStyle::Declare(ClassBuilder& c) {
  // The name is a separate string, so renaming the member does not change it.
  c.Field("FontSize", &GuiStyle::FontSize);
  c.Field("IsBold", &GuiStyle::IsBold);
  c.Field("IsItalic", &GuiStyle::IsItalic);
  c.Field("WrapsWords", &GuiStyle::WrapsWords);
  c.Field("Alignment", &GuiStyle::Alignment);
  c.Field("TextColor", &GuiStyle::TextColor);
  c.Field("Background", &GuiStyle::Background);
  c.Field("ActiveBackground", &GuiStyle::ActiveBackground);
  c.Field("Padding", &GuiStyle::Padding);
  c.Field("Margin", &GuiStyle::Margin);
  c.Field("FixedHeight", &GuiStyle::FixedHeight);
}

void GuiSkin::Declare(ClassBuilder& c) {
  c.Field("Label", &GuiSkin::Label);
  c.Field("Button", &GuiSkin::Button);
  c.Field("Box", &GuiSkin::Box);
  c.Field("Window", &GuiSkin::Window);
  c.Field("Styles", &GuiSkin::m_Styles);
}

const GuiSkin& GuiSkin::GetDefault() {
  // Built on the first call from the member initialisers in the header, then shared by all
  // callers.
  static const GuiSkin skin;
  return skin;
}

const GuiStyle& GuiSkin::FindStyle(const std::string& name) const {
  auto found = m_Styles.find(name);
  // An unknown name yields Label, so there is no null to check; the reference points into this
  // skin and must not outlive it.
  return found == m_Styles.end() ? Label : found->second;
}

}  // namespace Engine

ENGINE_CLASS(Engine::GuiSkin)
