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
  const Engine::GuiStyle& GetButton() const { return m_Popup.Button; }
  const Popup::Styles& GetPopup() const { return m_Popup; }
  // That of errors stands for all where only the size matters.
  const Engine::GuiStyle& GetLine(Engine::LogType type = Engine::LogType::Error) const {
    return m_Lines.at(static_cast<size_t>(type));
  }

  void AdjustConsoleWordWrap(bool wraps);
  // Within 6 to 30.
  void AdjustConsoleFontSize(float delta);

 private:
  Engine::AssetHandle<Engine::GuiSkin> m_Skin;
  Popup::Styles m_Popup;
  std::array<Engine::GuiStyle, 5> m_Lines;
};

}  // namespace KippoDebug
