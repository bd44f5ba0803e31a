#pragma once

#include <deque>

#include "devui/log/ConsoleMessage.h"
#include "engine/gui/GuiStyle.h"

namespace KippoDebug {

class DevUI;

// Lines that pop up for ten seconds in the lower part of the screen, also while the console is hidden.
class Toasts {
 public:
  explicit Toasts(DevUI& console) : m_Console(console) {}

  void Add(const ConsoleMessage& line);
  // Oldest first.
  const std::deque<ConsoleMessage>& GetMessages() const { return m_Messages; }

  void DrawToastWindow();
  // A button that leads to the console's lines. It fades out towards the end of its life, in seconds.
  void DrawToastConsoleMessage(const ConsoleMessage& line, float maxWidth, float life);

  // The first line of a text, with "..." where something is missing. It is cut between UTF-8 characters.
  static std::string Shorten(std::string_view text, const Engine::GuiStyle& style, float maxWidth);

 private:
  DevUI& m_Console;
  std::deque<ConsoleMessage> m_Messages;
};

}  // namespace KippoDebug
