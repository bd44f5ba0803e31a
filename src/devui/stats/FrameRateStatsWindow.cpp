/*
 * Measures the frame rate in a small window, as a running average and the lowest value that this
 * average reached. Starting resets both and launches Sample, which updates them once a frame:
 * first to warm up, then to sample. The button, the title and the task share m_SamplingState, and
 * StopSampling sets it to Done.
 */
#include "devui/stats/FrameRateStatsWindow.h"

#include "engine/assets/Resources.h"
#include "engine/frame/Clock.h"
#include "engine/gui/Gui.h"
#include "layout/ScreenUtility.h"

using namespace Engine;

namespace KippoDebug {
namespace {

// The weight of a new frame, and how many count as the warm-up.
constexpr float SAMPLING_SPEED = 0.02f;
constexpr int MIN_SAMPLES = 100;

// A frame of no length must not make the average infinite for good.
float GetCurrentFPS() { return 1 / std::max(Time::GetRealFrameStep(), 0.0001f); }

void DrawRate(std::string_view caption, float value) {
  Gui::Label(Format("{0}{1:0.0}", caption, value));
  Gui::Gap(1);
}

}  // namespace

void FrameRateStatsWindow::OnStart() {
  const Vector2 screen = KippoLayout::ScreenUtility::GetSize();
  // Puts the window into a corner: on a screen of 1920 by 1080 it starts at (1620, 980).
  AddClient("Frame Rate Stats", {screen.X - 300, screen.Y - 100, 300, 100});
}

void FrameRateStatsWindow::OnDisable() { StopSampling(); }

const GuiSkin* FrameRateStatsWindow::GetSkin() {
  // Remembers the result of the first load even if it is null, so a skin that is not there is not
  // looked up at each draw.
  if (!m_Skin) m_Skin.emplace(Resources::Load<GuiSkin>("KippoDebug/FrameRateStatsWindow"));
  return m_Skin->Get();
}

std::string FrameRateStatsWindow::GetTitle() const {
  // Indexed by the state's number, so the order must match that of SamplingState.
  constexpr std::string_view Names[] = {"Unavailable", "WarmingUp", "Sampling", "Done"};
  return Format("FPS Stats: {0}", Names[static_cast<size_t>(m_SamplingState)]);
}

void FrameRateStatsWindow::DrawContents() {
  using enum SamplingState;
  Gui::Stretch();
  {
    Gui::Row row;
    DrawRate("Target:", static_cast<float>(Time::GetFrameRate()));
    if (m_SamplingState == Sampling || m_SamplingState == Done) {
      DrawRate("Avg:", m_AvgFPS);
      DrawRate("Min:", m_MinFPS);
    }
  }
  const bool hasStarted = m_SamplingState == WarmingUp || m_SamplingState == Sampling;
  if (Gui::Button(hasStarted ? "Stop" : "Start")) hasStarted ? StopSampling() : StartSampling();
  Gui::Stretch();
}

void FrameRateStatsWindow::StartSampling() {
  // Ends an earlier run first, or two tasks would feed the same average.
  StopAllTasks();
  m_SamplingState = SamplingState::WarmingUp;
  m_AvgFPS = GetCurrentFPS();
  // Any real average is lower, so the first one compared takes its place.
  m_MinFPS = std::numeric_limits<float>::infinity();
  StartTask(Sample());
}

FrameTask FrameRateStatsWindow::Sample() {
  for (int count = 0; IsSwitchedOn();) {
    co_await NextFrame();
    // Moves the average by a fiftieth of the difference: at 60, one frame at a rate of 30 brings
    // it to 59.4.
    m_AvgFPS = Lerp(m_AvgFPS, GetCurrentFPS(), SAMPLING_SPEED);
    if (count <= MIN_SAMPLES) {
      ++count;
    } else {
      // Compares the smoothed average, not the single frame, so one slow frame hardly shows.
      m_MinFPS = std::min(m_MinFPS, m_AvgFPS);
      m_SamplingState = SamplingState::Sampling;
    }
  }
  StopSampling();
}

void FrameRateStatsWindow::StopSampling() {
  StopAllTasks();
  // After a stop during the warm-up the minimum is still infinite; this gives it a finite value to
  // show.
  m_MinFPS = std::min(m_MinFPS, m_AvgFPS);
  m_SamplingState = SamplingState::Done;
}

}  // namespace KippoDebug

ENGINE_CLASS(KippoDebug::FrameRateStatsWindow)
