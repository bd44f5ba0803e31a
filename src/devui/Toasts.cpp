/*
 * Keeps copies of recent lines and draws them as a column of buttons until they are too old. Add
 * puts lines at the back, so the limit and the expiry both take from the front. Each line is cut
 * to a single row before it is drawn, and a click on it asks the console for its newest lines.
 */
#include "devui/Toasts.h"

#include "devui/DevUI.h"
#include "engine/gui/Gui.h"

using namespace Engine;

namespace KippoDebug {
namespace {

constexpr float ToastLife = 10, ToastFadeTime = 1.5f;
constexpr size_t MaxToasts = 10;

// UTF-8 continuation bytes have the form 10xxxxxx; any other byte begins a character.
bool StartsCharacter(char byte) { return (byte & 0xc0) != 0x80; }

}  // namespace

void Toasts::Add(const ConsoleMessage& line) {
  m_Messages.push_back(line);
  // Older ones expire first, so they could never be seen again.
  if (m_Messages.size() > MaxToasts) m_Messages.pop_front();
}

void Toasts::DrawToastWindow() {
  while (!m_Messages.empty() && m_Messages.front().GetAge() > ToastLife) m_Messages.pop_front();
  if (m_Messages.empty()) return;
  const Vector2 screen = Gui::GetScreenSize();
  // A quarter of the screen's height; what does not fit in there may run on to its edge.
  const Rect rect{screen.X / 4, screen.Y * 5 / 8, screen.X / 2, screen.Y * 3 / 8};
  Gui::Area area(this, rect);
  Gui::Column box(m_Console.GetStyles().GetSkin().Box);
  for (const ConsoleMessage& line : m_Messages) {
    Gui::Row row;
    Gui::Stretch();
    DrawToastConsoleMessage(line, rect.Width - 20, ToastLife);
    Gui::Stretch();
  }
}

void Toasts::DrawToastConsoleMessage(const ConsoleMessage& line, float maxWidth, float life) {
  // With a life of 10 the fade runs from 8.5 to 10, so an age of 9.25 gives half the opacity.
  Gui::Tint fade({1, 1, 1, 1 - InverseLerp(life - ToastFadeTime, life, line.GetAge())});
  GuiStyle style = m_Console.GetStyles().GetConsoleMessageStyle(line.LogType);
  style.WrapsWords = false;
  maxWidth = std::max(maxWidth, 1.0f);
  if (Gui::Button(Shorten(line.Message, style, maxWidth), style, {.MaxWidth = maxWidth}))
    m_Console.ShowNewestLines();
}

std::string Toasts::Shorten(std::string_view text, const GuiStyle& style, float maxWidth) {
  std::string_view line = text.substr(0, text.find('\n'));
  if (const float width = Gui::Measure(line, style).X; width > maxWidth) {
    const auto length = std::ranges::count_if(line, StartsCharacter);
    // An estimate from the average width: 40 characters that are 200 wide, in a room of 100, give
    // 20, so 17 are kept and three dots follow. The minimum of 4 leaves one character beside the
    // dots.
    const auto fitting = std::max(4L, std::lrint(maxWidth / width * static_cast<float>(length)));
    if (length > fitting) {
      size_t end = 0;
      // Continuation bytes are stepped over uncounted, so the cut falls where a character begins.
      for (long count = 0; !StartsCharacter(line[end]) || count++ < fitting - 3;) ++end;
      line = line.substr(0, end);
    }
  }
  return std::string(line) + (line.size() < text.size() ? "..." : "");
}

}  // namespace KippoDebug
