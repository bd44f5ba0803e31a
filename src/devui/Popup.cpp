/*
 * Draws a button and, while open, a list of entries, anew on each call, and reads clicks while it
 * draws. The button has to come before the list: it records the rectangle that the list is placed
 * by, and notes the release that closes the list at the end of its drawing. Static state shared
 * between popups lets a press on one close another.
 */
#include "devui/Popup.h"

#include "engine/gui/Gui.h"

using namespace Engine;

namespace KippoDebug {

void Popup::SetSelectedIndex(int index) {
  // With three entries, 5 becomes 2; with none, the upper bound is -1 and the index becomes 0.
  index = std::max(std::min(index, static_cast<int>(m_Entries.size()) - 1), 0);
  if (index != m_SelectedIndex) OnSelectionDidChange(std::exchange(m_SelectedIndex, index), index);
}

void Popup::SetListContent(std::vector<std::string> entries) {
  m_Entries = std::move(entries);
  SetSelectedIndex(m_SelectedIndex);
}

int Popup::Draw(Rect rect, const Styles& styles) {
  DrawButton(rect, styles.Button);
  DrawOutsideContainer(styles);
  return m_SelectedIndex;
}

void Popup::DrawInsideContainer(float width, Rect container, const Styles& styles) {
  DrawButton(Gui::Reserve({width, styles.Button.FixedHeight}, styles.Button.Margin), styles.Button);
  if (!container.Contains(m_ButtonRect.Center())) m_IsOpen = false;
}

void Popup::DrawButton(Rect rect, const GuiStyle& style) {
  if (std::exchange(*s_ForceClose, false) && *s_LastPressed != this) m_IsOpen = false;
  // Read before the button can open the list, so that the release which opens it does not close it
  // again. DrawOutsideContainer closes it only after the entries have seen the release.
  m_ClosesLate = m_IsOpen && Gui::IsReleased();
  m_ButtonRect = rect;
  if (!Gui::Button(rect, m_Entries.empty() ? "" : m_Entries[static_cast<size_t>(m_SelectedIndex)], style))
    return;
  s_ForceClose = *s_LastPressed && *s_LastPressed != this;
  s_LastPressed = this;
  m_IsOpen = true;
}

void Popup::DrawOutsideContainer(const Styles& styles) {
  if (!m_IsOpen || m_Entries.empty()) return;
  const float entryHeight = Gui::Measure(m_Entries[0], styles.List).Y;
  const float height = entryHeight * static_cast<float>(m_Entries.size());
  // It moves up where the screen would cut it off.
  const float top = std::max(std::min(m_ButtonRect.Y + entryHeight, Gui::GetScreenSize().Y - height), 0.0f);
  int chosen = m_SelectedIndex;
  {
    Gui::Area area(this, {m_ButtonRect.X, top, m_ButtonRect.Width, height}, styles.Box);
    for (int i = 0; i < std::ssize(m_Entries); ++i) {
      const Rect rect{m_ButtonRect.X, top + entryHeight * static_cast<float>(i), m_ButtonRect.Width,
                      entryHeight};
      const bool isSelected = i == m_SelectedIndex;
      if (Gui::Toggle(rect, isSelected, m_Entries[static_cast<size_t>(i)], styles.List) != isSelected)
        chosen = i;
    }
  }
  if (std::exchange(m_ClosesLate, false)) m_IsOpen = false;
  // Applied after the loop, as the callback may replace the entries.
  SetSelectedIndex(chosen);
}

}  // namespace KippoDebug
