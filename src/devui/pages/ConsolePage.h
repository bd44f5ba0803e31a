#pragma once

#include <deque>

#include "devui/DevUIPage.h"

namespace KippoDebug {

class DevUI;

// The page "Console": the lines of the log, and ways to get them out of the device. A tap on a line makes the
// debug camera follow what it is about.
class ConsolePage {
 public:
  explicit ConsolePage(DevUI& console) : m_Console(console) {}
  void Draw(DevUIPage& page);

 private:
  // What the size of a line depends on.
  struct Measuring {
    float Scale = 0, FontSize = 0, WrapWidth = 0;
    bool operator==(const Measuring&) const = default;
  };
  void DrawToolbar();
  // Appends all lines to the file, or throws.
  void WriteToFile() const;
  void MeasureLines(float width);
  // Answers how high they are together.
  float DrawLines(Engine::Rect view);

  DevUI& m_Console;
  Engine::Vector2 m_ConsoleScroller;
  // There may be thousands of lines: their sizes are cached, from this serial number on, and those out of
  // view are culled.
  std::deque<Engine::Vector2> m_Sizes;
  size_t m_FirstMeasured = 0;
  Measuring m_Measuring;
};

}  // namespace KippoDebug
