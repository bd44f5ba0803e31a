#include "engine/app/FramePace.h"

#include <algorithm>
#include <thread>

#include "engine/frame/Clock.h"

namespace Engine {

double FramePace::WaitForFrame() {
  // The screen's own rhythm does the fine work where it has one: this wait ends a little early and leaves the
  // rest to the picture's way to the screen.
  constexpr std::chrono::milliseconds early(2);
  std::this_thread::sleep_until(m_Due - early);
  return BeginFrame(Clock::now());
}

double FramePace::BeginFrame(Clock::time_point now) {
  const auto frame =
      std::chrono::duration_cast<Clock::duration>(std::chrono::duration<double>(1.0 / Time::GetFrameRate()));
  const Clock::duration lost = std::max(now - m_Due - frame * MostLeftOut, {});
  m_Due += lost + frame;
  m_LeftOut = now >= m_Due && m_LeftOut < MostLeftOut ? m_LeftOut + 1 : 0;
  return 1.0 / Time::GetFrameRate() + std::chrono::duration<double>(lost).count();
}

}  // namespace Engine
