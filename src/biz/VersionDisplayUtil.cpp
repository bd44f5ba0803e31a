/*
 * Turns a touch that is held into a deadline, m_DisplayExpiryTime, and draws the overlay while
 * game time is before it. OnFrame starts and stops the DisplayAfterHold task by the number of
 * fingers, and the task sets the deadline when the hold is complete. OnGui then draws the texts
 * that OnStart prepared, with the manifest below them once it is unfolded.
 */
#include "biz/VersionDisplayUtil.h"

#include "biz/Facade.h"
#include "biz/native/Native.h"
#include "engine/device/Device.h"
#include "engine/frame/Clock.h"
#include "engine/gui/Gui.h"
#include "engine/input/Input.h"

using namespace Engine;

namespace KippoBiz {
namespace {

constexpr char EngineNameAndVersion[] = "Zimble Engine 1";

GuiStyle MakeLabelStyle(float fontSize) {
  GuiStyle style = Gui::GetSkin().Label;
  style.FontSize = fontSize;
  return style;
}

}  // namespace

void VersionDisplayUtil::OnEnable() { Gui::OnDraw().Add<&VersionDisplayUtil::OnGui>(*this); }

void VersionDisplayUtil::OnStart() {
  m_VersionText = Format("{0}.{1} ({2}) built with {3}", Native::GetBundleVersion(),
                         Native::GetBundleVersionCode(), Native::GetPlatform(), EngineNameAndVersion);
  m_CloudBuildInfo = KippoDebug::BuildManifest::Load();
}

void VersionDisplayUtil::OnFrame() {
  if (Input::GetFingers().size() >= MinTouchCount) {
    if (!m_TouchingTask) m_TouchingTask = StartTask(DisplayAfterHold());
  } else if (m_TouchingTask) {
    // Emptying the handle lets the next hold start a new task. Lifting a finger after 2 of the 3
    // seconds ends the wait, so the event is not tracked and nothing is shown.
    StopTask(*std::exchange(m_TouchingTask, std::nullopt));
  }
}

FrameTask VersionDisplayUtil::DisplayAfterHold() {
  co_await Seconds(TouchDuration);
  Facade::TrackEvent("Display Version");
  // Each new display starts folded, even if the last one was left unfolded.
  m_ShowExtendedInfo = false;
  ExtendDisplayExpiryTime(DisplayDuration);
}

bool VersionDisplayUtil::IsDisplayed() const { return Time::GetTime() < m_DisplayExpiryTime; }

void VersionDisplayUtil::ExtendDisplayExpiryTime(float minExtension) {
  // The deadline only moves later. With a deadline of 20, unfolding at 14 gives max(20, 14 + 20) =
  // 34; a hold completed at 16 then gives max(34, 16 + 10) and leaves it at 34.
  m_DisplayExpiryTime = std::max(m_DisplayExpiryTime, Time::GetTime() + minExtension);
}

void VersionDisplayUtil::OnGui() {
  if (!IsDisplayed() || !IsActiveAndEnabled()) return;
  Vector2 screen = Gui::GetScreenSize();
  Gui::Area area(this, {0, Screen::GetSafeArea().Y, screen.X, screen.Y});
  Gui::Column box(Gui::GetSkin().Box);
  {
    GuiStyle style = MakeLabelStyle(24);
    style.IsBold = true;
    Gui::Row row;
    Gui::Stretch();
    Gui::Label(m_VersionText, style);
    Gui::Stretch();
  }
  if (!m_CloudBuildInfo) return;
  // The toggle lies over the last rectangle drawn, so nothing may be drawn between the version row
  // and this line, or the touch target moves.
  bool wasShown =
      std::exchange(m_ShowExtendedInfo, Gui::Toggle(Gui::GetLastRect(), m_ShowExtendedInfo, "", {}));
  if (!m_ShowExtendedInfo) return;
  // Only the step from folded to unfolded adds time. Without the test, each draw would push the
  // deadline on, and the unfolded overlay would not run out.
  if (!wasShown) ExtendDisplayExpiryTime(ExtendedDisplayDuration);
  DrawCloudBuildInfo();
}

void VersionDisplayUtil::DrawCloudBuildInfo() const {
  GuiStyle valueStyle = MakeLabelStyle(18), keyStyle = valueStyle;
  keyStyle.IsItalic = true;
  keyStyle.Alignment = TextAlignment::Right;
  Gui::Gap(10);
  for (const auto& [key, value] : *m_CloudBuildInfo) {
    Gui::Row row;
    Gui::Label(key + ":", keyStyle, {.Width = 0.3f * Gui::GetScreenSize().X});
    Gui::Gap(10);
    Gui::Label(value, valueStyle);
  }
}

}  // namespace KippoBiz

ENGINE_CLASS(KippoBiz::VersionDisplayUtil)
