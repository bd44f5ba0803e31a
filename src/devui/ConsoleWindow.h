#pragma once

#include "devui/DevUIPage.h"
#include "devui/Popup.h"
#include "devui/WindowLocation.h"

namespace KippoDebug {

class DevUI;

enum class DevUIState { Hidden = 0, Button = 1, Visible = 2, Minimized = 3 };

// The console on the screen, as a state machine. A finger that rests in the top left corner brings up a
// smiling button, which stays for three seconds; pressing it opens the window. The first hold takes 20
// seconds, so that no child finds it by chance; later ones are short.
class ConsoleWindow {
 public:
  explicit ConsoleWindow(DevUI& console);

  // In GUI units.
  static Engine::Rect GetBaseWindowRect(WindowLocation location, bool isFullScreen, float scale);

  DevUIState GetState() const { return m_State; }
  void SetState(DevUIState state);
  // Pixels to a GUI unit: as chosen, and as the screen has it, which is the default.
  float GetScale() const;
  static float GetScreenScale();
  WindowLocation GetWindowDockLocation() const {
    return static_cast<WindowLocation>(WindowDockPopup.GetSelectedIndex());
  }
  // What the button, the window or the strip took in the last frame, in pixels from the top left. Empty while
  // it is hidden.
  Engine::Rect GetScreenRect() const;

  void Draw();

  Popup ScalePopup, WindowDockPopup = Popup::Create<WindowLocation>();
  bool IsFullScreen = false;

 private:
  void CountHold();
  void DrawSmile();
  void DrawWindow();
  void DrawToolbar(const DevUIPage& page);
  void DrawStrip();
  void DrawStateButton(std::string_view text, DevUIState state);

  DevUI& m_Console;
  DevUIState m_State = DevUIState::Hidden;
  float m_StateStartTime = 0;
  float m_ButtonDownTime = 0, m_RequiredButtonDownTime = 20;
  // In GUI units, at this scale.
  Engine::Rect m_ButtonRect, m_WindowRect, m_WindowRectMinimized;
  float m_DrawnScale = 1;
};

}  // namespace KippoDebug
