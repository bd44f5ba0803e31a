#include "devui/ConsoleWindow.h"

#include "devui/DevUI.h"
#include "engine/gui/Gui.h"
#include "layout/ScreenUtility.h"

using namespace Engine;
using KippoLayout::ScreenUtility;

namespace KippoDebug {
namespace {

// After "Default", which goes by the screen.
constexpr float ScalePresets[] = {0.5f, 0.75f, 1, 1.5f, 2, 3, 4};
constexpr float ShortHoldTime = 0.75f, SmileTime = 3, StripLineLife = 15;
constexpr float PagePopupWidth = 300, StripButtonsWidth = 180;

}  // namespace

ConsoleWindow::ConsoleWindow(DevUI& console) : m_Console(console) {
  std::vector<std::string> scales{"Default"};
  for (float scale : ScalePresets) scales.push_back(Format("{0:F1}x", scale));
  ScalePopup.SetListContent(std::move(scales));
}

Rect ConsoleWindow::GetBaseWindowRect(WindowLocation location, bool isFullScreen, float scale) {
  constexpr Rect Halves[] = {{0, 0, 1, 0.5f}, {0, 0.5f, 1, 0.5f}, {0, 0, 0.5f, 1}, {0.5f, 0, 0.5f, 1}};
  const Rect share = isFullScreen ? Rect{0, 0, 1, 1} : Halves[static_cast<size_t>(location)];
  const Vector2 screen = ScreenUtility::GetSize() / scale;
  return {share.X * screen.X, share.Y * screen.Y, share.Width * screen.X, share.Height * screen.Y};
}

void ConsoleWindow::SetState(DevUIState state) {
  if (state == m_State) return;
  m_State = state;
  m_StateStartTime = Time::GetTime();
  m_ButtonDownTime = 0;
  if (state == DevUIState::Button) m_RequiredButtonDownTime = ShortHoldTime;
}

float ConsoleWindow::GetScale() const {
  const int index = ScalePopup.GetSelectedIndex();
  return index == 0 ? GetScreenScale() : ScalePresets[index - 1];
}

float ConsoleWindow::GetScreenScale() { return ScreenUtility::GetPointsToPixelsRatio(); }

Rect ConsoleWindow::GetScreenRect() const {
  const Rect rects[] = {{}, m_ButtonRect, m_WindowRect, m_WindowRectMinimized};
  const Rect& rect = rects[static_cast<size_t>(m_State)];
  return {rect.X * m_DrawnScale, rect.Y * m_DrawnScale, rect.Width * m_DrawnScale,
          rect.Height * m_DrawnScale};
}

void ConsoleWindow::Draw() {
  m_DrawnScale = GetScale();
  const float side = std::clamp(Gui::GetScreenSize().Y / 8, 48.0f, 200.0f);
  m_ButtonRect = {0, 0, side, side};
  m_WindowRect = GetBaseWindowRect(GetWindowDockLocation(), IsFullScreen, m_DrawnScale);
  if (m_State == DevUIState::Hidden) return CountHold();

  Gui::Skin skin(&m_Console.GetStyles().GetSkin());
  if (m_State == DevUIState::Button)
    DrawSmile();
  else if (m_State == DevUIState::Visible)
    DrawWindow();
  else
    DrawStrip();
}

void ConsoleWindow::CountHold() {
  m_ButtonDownTime = Gui::IsHeld(m_ButtonRect) ? m_ButtonDownTime + Time::GetFrameStep() : 0;
  if (m_ButtonDownTime > m_RequiredButtonDownTime) SetState(DevUIState::Button);
}

void ConsoleWindow::DrawSmile() {
  Gui::Area area(&m_ButtonRect, m_ButtonRect);
  GuiStyle style = Gui::GetSkin().Button;
  style.FontSize *= 2;
  if (Gui::Button(m_ButtonRect, ":-)", style)) SetState(DevUIState::Visible);
  if (Time::GetTime() - m_StateStartTime > SmileTime) SetState(DevUIState::Hidden);
}

void ConsoleWindow::DrawWindow() {
  // Shared, because it may be removed while it is drawn.
  const std::shared_ptr<DevUIPage> page = m_Console.GetCurrentPage();
  {
    Gui::Area area(&m_WindowRect, m_WindowRect, Gui::GetSkin().Box);
    DrawToolbar(*page);
    if (!page->IsInvalid()) {
      Gui::ScrollView view(page->Scroller);
      page->LastRect = view.GetView();
      page->OnPageDraw(*page);
    }
  }
  if (!page->IsInvalid() && page->OnPostPageDraw) page->OnPostPageDraw(*page);
  m_Console.GetPagesPopup().DrawOutsideContainer(m_Console.GetStyles().GetPopupStyles());
}

void ConsoleWindow::DrawToolbar(const DevUIPage& page) {
  const ConsoleStyles& styles = m_Console.GetStyles();
  const GuiStyle& button = styles.GetButtonStyle();
  Popup& pages = m_Console.GetPagesPopup();
  Gui::Row row(Gui::GetSkin().Box);
  // In a narrow window the buttons need the room more.
  pages.DrawInsideContainer(std::min(PagePopupWidth, m_WindowRect.Width / 3), m_WindowRect,
                            styles.GetPopupStyles());
  if (!page.IsInvalid() && pages.GetSelectedIndex() >= DevUI::FirstRemovablePageIndex) {
    if (!page.ContextGroup) {
      Transform* owner = DebugCamera::GetObjectTransform(page.ContextObject.Get());
      Gui::Enabled enabled(owner);
      if (Gui::Button("Look At", button)) m_Console.GetDebugCamera().SetTarget(owner);
    }
    if (Gui::Button("Remove", button)) m_Console.RemovePage(pages.GetSelectedIndex());
  }
  Gui::Stretch();
  IsFullScreen = Gui::Toggle(IsFullScreen, "Full", button);
  DrawStateButton("Minimize", DevUIState::Minimized);
  DrawStateButton("Close", DevUIState::Hidden);
}

void ConsoleWindow::DrawStrip() {
  const ConsoleStyles& styles = m_Console.GetStyles();
  const GuiStyle &line = styles.GetConsoleMessageStyle(), &button = styles.GetButtonStyle(),
                 &box = Gui::GetSkin().Box;
  const float lineHeight = Gui::Measure("X", line).Y + 2 * line.Margin;
  const float height = std::max(button.FixedHeight + 2 * button.Margin, 2 * lineHeight) + 2 * box.Padding.Y;
  m_WindowRectMinimized = {m_WindowRect.X, 0, m_WindowRect.Width, height};

  Gui::Area area(&m_WindowRectMinimized, m_WindowRectMinimized, box);
  Gui::Row row;
  {
    Gui::Column column;
    const auto& lines = m_Console.GetLog().GetConsoleMessages();
    for (size_t i = std::max<size_t>(lines.size(), 2) - 2; i < lines.size(); ++i)
      if (lines[i].GetAge() < StripLineLife)
        m_Console.GetToasts().DrawToastConsoleMessage(lines[i], m_WindowRect.Width - StripButtonsWidth,
                                                      StripLineLife);
  }
  Gui::Stretch();
  DrawStateButton("Restore", DevUIState::Visible);
  DrawStateButton("Close", DevUIState::Hidden);
}

void ConsoleWindow::DrawStateButton(std::string_view text, DevUIState state) {
  if (Gui::Button(text, m_Console.GetStyles().GetButtonStyle())) SetState(state);
}

}  // namespace KippoDebug
