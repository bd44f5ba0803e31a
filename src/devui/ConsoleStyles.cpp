#include "devui/ConsoleStyles.h"

#include "devui/log/ConsoleMessage.h"
#include "engine/assets/Resources.h"

using namespace Engine;

namespace KippoDebug {

ConsoleStyles::ConsoleStyles() : m_Skin(Resources::Load<GuiSkin>("DevUISkin")) {
  const GuiSkin& skin = GetSkin();
  m_ButtonStyle = skin.Button;
  if (m_ButtonStyle.FixedHeight == 0) m_ButtonStyle.FixedHeight = 32;
  m_PopupListStyle = m_ButtonStyle;
  m_PopupListStyle.Margin = 0;
  for (const auto& [name, type] : EnumNames<LogType>::Values)
    m_ConsoleMessageStyles.at(static_cast<size_t>(type)) = skin.FindStyle(Format("Console{0}", name));
}

void ConsoleStyles::AdjustConsoleWordWrap(bool wraps) {
  for (GuiStyle& style : m_ConsoleMessageStyles) style.WrapsWords = wraps;
}

void ConsoleStyles::AdjustConsoleFontSize(float delta) {
  for (GuiStyle& style : m_ConsoleMessageStyles)
    style.FontSize = std::clamp(style.FontSize + delta, 6.0f, 30.0f);
}

}  // namespace KippoDebug
