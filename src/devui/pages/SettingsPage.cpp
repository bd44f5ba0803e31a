/*
 * Draws the settings as rows whose controls act on the console at once, with no separate step to
 * apply them. Popups are drawn in two parts: Draw puts them into their rows, and DrawLists draws
 * what lies outside the container. Those for toast levels are made when their group is first drawn
 * and are then kept by its name.
 */
#include "devui/pages/SettingsPage.h"

#include "devui/DevUI.h"
#include "engine/gui/Gui.h"

using namespace Engine;

namespace KippoDebug {
namespace {

constexpr Gui::Size SettingLabel{.Width = 200};
constexpr float SettingPopupWidth = 100, MinLines = 10, MaxLines = 5000;

}  // namespace

void SettingsPage::Draw(DevUIPage& page) {
  DrawPopupRow("GUI Scale:", m_Console.GetWindow().ScalePopup, page);
  {
    ConsoleLog& log = m_Console.GetLog();
    const int bound = log.GetMaxConsoleMessages();
    Gui::Row row;
    Gui::Label(Format("Max Console Messages ({0}):", bound), Gui::GetSkin().Label, SettingLabel);
    // The slider works in fractions, so its value is rounded to the nearest whole line: 249.6
    // becomes 250. It is written back on each draw, moved or not.
    log.SetMaxConsoleMessages(
        static_cast<int>(std::lrint(Gui::Slider(static_cast<float>(bound), MinLines, MaxLines))));
  }
  DrawPopupRow("Window Docking:", m_Console.GetWindow().WindowDockPopup, page);

  Gui::Column box(Gui::GetSkin().Box);
  Gui::Label("Show Toast Message Groups:");
  Gui::Row row;
  Gui::Gap(50);
  {
    Gui::Column column;
    for (const ConsoleMessageGroup& group : m_Console.GetMessageGroups().GetAll())
      DrawPopupRow(group.Name, GetToastPopup(group), page);
  }
  if (Gui::Button("Erase\nSaved\nSettings")) m_Console.GetMessageGroups().Erase();
}

void SettingsPage::DrawPopupRow(std::string_view label, Popup& popup, const DevUIPage& page) {
  Gui::Row row;
  Gui::Label(label, Gui::GetSkin().Label, SettingLabel);
  popup.DrawInsideContainer(SettingPopupWidth, page.LastRect, m_Console.GetStyles().GetPopupStyles());
  Gui::Stretch();
}

Popup& SettingsPage::GetToastPopup(const ConsoleMessageGroup& group) {
  auto [entry, isNew] = m_ToastGroupPopups.try_emplace(group.Name);
  Popup& popup = entry->second;
  if (isNew) {
    popup = Popup::Create<ConsoleMessageLevel>();
    // Keeps a copy of the name, since the callback outlives this call and its reference to the
    // group. The index is taken as the level itself, so the popup's entries must stay in the order
    // of the enum's values.
    popup.OnSelectionDidChange = [this, name = group.Name](int, int index) {
      m_Console.GetMessageGroups().SetToastLevel(name, static_cast<ConsoleMessageLevel>(index));
    };
  }
  // Done on each draw and not just for a new popup, so that it also shows a level that was changed
  // elsewhere.
  popup.SetSelectedIndex(static_cast<int>(group.ToastLevel));
  return popup;
}

void SettingsPage::DrawLists() {
  const Popup::Styles styles = m_Console.GetStyles().GetPopupStyles();
  m_Console.GetWindow().ScalePopup.DrawOutsideContainer(styles);
  m_Console.GetWindow().WindowDockPopup.DrawOutsideContainer(styles);
  for (auto& [name, popup] : m_ToastGroupPopups) popup.DrawOutsideContainer(styles);
}

}  // namespace KippoDebug
