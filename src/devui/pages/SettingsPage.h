#pragma once

#include <map>
#include <string>

#include "devui/DevUIPage.h"
#include "devui/Popup.h"

namespace KippoDebug {

class DevUI;
struct ConsoleMessageGroup;

// The page "Settings": the console's scale, place and number of lines, and which lines become toasts.
class SettingsPage {
 public:
  explicit SettingsPage(DevUI& console) : m_Console(console) {}

  void Draw(DevUIPage& page);
  // Those of its open popups, over the window.
  void DrawLists();

 private:
  void DrawPopupRow(std::string_view label, Popup& popup, const DevUIPage& page);
  Popup& GetToastPopup(const ConsoleMessageGroup& group);

  DevUI& m_Console;
  std::map<std::string, Popup> m_ToastGroupPopups;
};

}  // namespace KippoDebug
