/*
 * Averages the frame rate over an interval and shows it as a label. OnFrame gathers the rates and
 * builds the text, and OnGui draws the latest one, so formatting happens once per interval and not
 * on each draw.
 */
#include "playsets/kestrow/common/developer/FramesPerSecond.h"

#include "engine/core/Format.h"
#include "engine/frame/Clock.h"
#include "engine/gui/Gui.h"

using namespace Engine;

namespace Kestrow {

void FramesPerSecond::OnEnable() { Gui::OnDraw().Add<&FramesPerSecond::OnGui>(*this); }

void FramesPerSecond::OnFrame() {
  float step = Time::GetFrameStep();
  // A step of zero would be divided by below.
  if (step <= 0) return;
  m_TimeLeft -= step;
  // One rate per frame: at time scale 1, steps of 0.02 and 0.04 give 50 and 25, which average to
  // 37.5.
  m_SummedRates += Time::GetTimeScale() / step;
  ++m_Frames;
  if (m_TimeLeft > 0) return;

  m_Label = Format("FPS: {0:f1} / {1:f1}, FDT: {2}", m_SummedRates / static_cast<float>(m_Frames),
                   static_cast<float>(Time::GetTargetFrameRate()), Time::GetFixedStep());
  m_SummedRates = 0;
  m_Frames = 0;
  m_TimeLeft = UpdateInterval;
}

void FramesPerSecond::OnGui() {
  // The drawing event belongs to Gui, so whether this component is on has to be checked here.
  if (!IsActiveAndEnabled()) return;
  const Rect rect{5, 5, 100, 20};
  // The text is wider than its place, and must not be cut.
  Gui::Area area(this, {0, 0, Gui::GetScreenSize().X, rect.Top()});
  Gui::Label(rect, m_Label, {.FontSize = 10, .IsBold = true});
}

}  // namespace Kestrow

ENGINE_CLASS(Kestrow::FramesPerSecond)
