#pragma once

#include <array>

#include "devui/Popup.h"
#include "engine/assets/AssetHandle.h"
#include "engine/core/Log.h"
#include "engine/gui/GuiSkin.h"

namespace KippoDebug {

// What the console looks like, from the skin "DevUISkin".
class ConsoleStyles {
 public:
  ConsoleStyles();

  const Engine::GuiSkin& GetSkin() const { return m_Skin ? *m_Skin : Engine::GuiSkin::GetDefault(); }
  const Engine::GuiStyle& GetButtonStyle() const { return m_ButtonStyle; }
  // Of the entries in a popup's list.
  const Engine::GuiStyle& GetPopupListStyle() const { return m_PopupListStyle; }
  Popup::Styles GetPopupStyles() const { return {GetButtonStyle(), GetSkin().Box, GetPopupListStyle()}; }
  // That of errors stands for all where only the size matters.
  const Engine::GuiStyle& GetConsoleMessageStyle(Engine::LogType type = Engine::LogType::Error) const {
    return m_ConsoleMessageStyles.at(static_cast<size_t>(type));
  }

  void AdjustConsoleWordWrap(bool wraps);
  // Within 6 to 30.
  void AdjustConsoleFontSize(float delta);

 private:
  Engine::AssetHandle<Engine::GuiSkin> m_Skin;
  Engine::GuiStyle m_ButtonStyle, m_PopupListStyle;
  std::array<Engine::GuiStyle, 5> m_ConsoleMessageStyles;
};

}  // namespace KippoDebug
