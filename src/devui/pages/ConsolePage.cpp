/*
 * Shows the log as a scrolling list below a toolbar. Each Draw handles a drag first, then the
 * toolbar, then the lines, and last moves the scroller to the end if automatic scrolling is still
 * on. The size cache runs parallel to the log's messages, so that entry i belongs to message i;
 * MeasureLines restores this match before DrawLines reads a size.
 */
#include "devui/pages/ConsolePage.h"

#include <fstream>
#include <utility>

#include "devui/DevUI.h"
#include "devui/report/AppInfo.h"
#include "devui/report/BugReporter.h"
#include "engine/device/Folders.h"
#include "engine/gui/Gui.h"

using namespace Engine;

namespace KippoDebug {

void ConsolePage::Draw(DevUIPage& page) {
  // This has to come before the jump at the end of Draw, which would otherwise pull the list back
  // down while it is being dragged.
  if (Gui::IsDragged(page.LastRect)) m_Console.ConsoleAutoScroll = false;
  DrawToolbar();
  Gui::Column box(Gui::GetSkin().Box);
  float bottom;
  {
    Gui::ScrollView view(m_ConsoleScroller);
    bottom = DrawLines(view.GetView());
  }
  // Set once the view is closed, so it counts from the next draw on.
  if (m_Console.ConsoleAutoScroll) m_ConsoleScroller = {0, bottom};
}

void ConsolePage::DrawToolbar() {
  constexpr Gui::Size Wide{.Width = 130}, Small{.MinWidth = 50};
  ConsoleStyles& styles = m_Console.GetStyles();
  const GuiStyle& button = styles.GetButtonStyle();
  Gui::Row row;
  Gui::Stretch();
  if (Gui::Button("System Info", button, Wide)) Log::Message(nullptr, "{0}", GetSystemInfoDump());
  if (BugReporter* reporter = BugReporter::GetInstance()) {
    const bool isSending = reporter->IsSendingBugReport();
    Gui::Enabled enabled(!isSending);
    if (Gui::Button(isSending ? "Exporting..." : "Export", button, Wide)) reporter->SendBugReport();
  }
  if (Gui::Button("Write to file", button, Wide)) WriteToFile();
  const bool wraps = styles.GetConsoleMessageStyle().WrapsWords;
  // The toggle answers the state after this draw, so only a difference from the style means that
  // it was pressed.
  if (Gui::Toggle(wraps, "Wrap", button, Small) != wraps) styles.AdjustConsoleWordWrap(!wraps);
  Gui::Gap(10);
  if (Gui::Button("f-", button, Small)) styles.AdjustConsoleFontSize(-1);
  if (Gui::Button("F+", button, Small)) styles.AdjustConsoleFontSize(1);
  Gui::Gap(10);
  // The sign is only an accent, and would be lost at the size of the others.
  GuiStyle large = button;
  large.FontSize *= 1.5f;
  large.IsBold = true;
  large.Padding.Y = 0;
  m_Console.ConsoleAutoScroll = Gui::Toggle(m_Console.ConsoleAutoScroll, "ˇ", large, Small);
}

void ConsolePage::WriteToFile() const {
  const std::string path = Folders::GetPersistent() + "/exportedConsole.txt";
  std::ofstream file(path, std::ios::app);
  for (const ConsoleMessage& line : m_Console.GetLog().GetConsoleMessages()) file << line.Message << '\n';
  // Closed before the check, since buffered text may fail to reach the disk only now.
  file.close();
  if (!file) throw std::runtime_error("Could not write " + path);
  Log::Message(nullptr, "Wrote console log to file {0}", path);
}

void ConsolePage::MeasureLines(float width) {
  const ConsoleLog& log = m_Console.GetLog();
  const ConsoleStyles& styles = m_Console.GetStyles();
  // Without wrapping the width is recorded as 0, so that resizing the window does not throw away
  // sizes that do not depend on it.
  const Measuring measuring{m_Console.GetScale(), styles.GetConsoleMessageStyle().FontSize,
                            styles.GetConsoleMessageStyle().WrapsWords ? width : 0};
  if (std::exchange(m_Measuring, measuring) != measuring) m_Sizes.clear();
  // Lines leave the log at the front. If the count of trimmed lines went from 100 to 120, the
  // first 20 sizes go too; the smaller of the two numbers is taken because the cache may just have
  // been cleared or hold fewer.
  const size_t trimmed = log.GetTrimmedCount() - std::exchange(m_FirstMeasured, log.GetTrimmedCount());
  for (size_t count = std::min(trimmed, m_Sizes.size()); count > 0; --count) m_Sizes.pop_front();
  // The cache now matches the oldest messages, so its size is the index of the first one not yet
  // measured.
  while (m_Sizes.size() < log.GetConsoleMessages().size()) {
    const ConsoleMessage& line = log.GetConsoleMessages()[m_Sizes.size()];
    m_Sizes.push_back(Gui::Measure(line.Message, styles.GetConsoleMessageStyle(line.LogType), width));
  }
}

float ConsolePage::DrawLines(Rect view) {
  MeasureLines(view.Width);
  Vector2 all;
  for (Vector2 size : m_Sizes) all = {std::max(all.X, size.X), all.Y + size.Y};
  // Wrapped lines fit the view, so no width is reserved that one could scroll to.
  if (m_Measuring.WrapWidth > 0) all.X = 0;
  const Rect room = Gui::Reserve(all);

  const auto& lines = m_Console.GetLog().GetConsoleMessages();
  Rect rect{room.X, room.Y, std::max(all.X, view.Width), 0};
  for (size_t i = 0; i < lines.size() && rect.Top() < view.Top(); ++i) {
    rect.Y = rect.Top();
    rect.Height = m_Sizes[i].Y;
    if (rect.Top() > view.Y)
      m_Console.GetDebugCamera().DrawToggle(rect, lines[i].Context.Get(), lines[i].Message,
                                            m_Console.GetStyles().GetConsoleMessageStyle(lines[i].LogType));
  }
  return all.Y;
}

}  // namespace KippoDebug
