#include "devui/ConsoleStyles.h"

#include "devui/log/ConsoleMessage.h"
#include "engine/assets/Resources.h"

using namespace Engine;

namespace KippoDebug {

ConsoleStyles::ConsoleStyles() : m_Skin(Resources::Load<GuiSkin>("DevUISkin")) {
  const GuiSkin& skin = GetSkin();
  GuiStyle button = skin.Button;
  if (button.FixedHeight == 0) button.FixedHeight = 32;
  m_Popup = {button, skin.Box, button};
  m_Popup.List.Margin = 0;
  for (const auto& [name, type] : EnumNames<LogType>::Values)
    m_Lines.at(static_cast<size_t>(type)) = skin.FindStyle(Format("Console{0}", name));
}

void ConsoleStyles::AdjustConsoleWordWrap(bool wraps) {
  for (GuiStyle& style : m_Lines) style.WrapsWords = wraps;
}

void ConsoleStyles::AdjustConsoleFontSize(float delta) {
  for (GuiStyle& style : m_Lines) style.FontSize = std::clamp(style.FontSize + delta, 6.0f, 30.0f);
}

}  // namespace KippoDebug
