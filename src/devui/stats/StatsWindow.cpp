/*
 * Draws a window through a client of the console and claims the touches that begin on it. Each GUI
 * pass stores the scale and the clamped rectangle, and the touch test, which runs outside that
 * pass, relies on both. A derived class must call AddClient first, since without a client the
 * window counts as switched off.
 */
#include "devui/stats/StatsWindow.h"

#include "devui/DevUI.h"
#include "engine/gui/Gui.h"
#include "layout/ScreenUtility.h"
#include "touch/TouchDispatcher.h"

using namespace Engine;
using KippoLayout::ScreenUtility;
using KippoTouch::TouchDispatcher;

namespace KippoDebug {
namespace {

constexpr int StatsTouchPriority = 99999;
constexpr float CloseButtonSide = 20;

}  // namespace

Rect StatsWindow::ClampToScreen(Rect rect, float scale) {
  const Vector2 room = ScreenUtility::GetSize() / scale - rect.Size();
  // On a screen 1000 wide at scale 2 a window of 300 has room up to X 200. One of 600 gets -100,
  // which the outer max turns into 0, so the order of min and max matters.
  rect.X = std::max(std::min(rect.X, room.X), 0.0f);
  rect.Y = std::max(std::min(rect.Y, room.Y), 0.0f);
  return rect;
}

void StatsWindow::AddClient(std::string name, Rect rect) {
  m_DebugGUIClient = DevUI::AddDebugOnGUI(std::move(name), this, [this] { OnDebugGUI(); }, true);
  m_WindowRect = rect;
}

void StatsWindow::OnDebugGUI() {
  m_Scale = DevUI::GetInstance()->GetScale();
  Gui::Skin skin(GetSkin());
  Gui::Scale scale(m_Scale);
  {
    Gui::Window window(this, m_WindowRect, GetTitle(), Gui::GetSkin().Window);
    if (Gui::Button(
            {m_WindowRect.Right() - CloseButtonSide, m_WindowRect.Y, CloseButtonSide, CloseButtonSide}, "X",
            Gui::GetSkin().Label))
      m_DebugGUIClient->SetEnabled(false);
    DrawContents();
  }
  // Clamped after the window's scope has closed, so that a drag in this pass is already included.
  m_WindowRect = ClampToScreen(m_WindowRect, m_Scale);
}

void StatsWindow::OnEnable() { RegisterWith(TouchDispatcher::GetInstance(), StatsTouchPriority, true); }

bool StatsWindow::OnTouchBegan(KippoTouch::Touch& touch) {
  // Touches count Y from the bottom and the GUI from the top: on a screen 800 high, Y 700 becomes
  // 100, or 50 GUI units at scale 2.
  const Vector2 point{touch.GetPosition().X, ScreenUtility::GetSize().Y - touch.GetPosition().Y};
  return IsSwitchedOn() && m_WindowRect.Contains(point / m_Scale);
}

}  // namespace KippoDebug
