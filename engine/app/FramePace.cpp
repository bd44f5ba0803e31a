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
  Clock::time_point now = Clock::now();
  auto frame =
      std::chrono::duration_cast<Clock::duration>(std::chrono::duration<double>(1.0 / Time::GetFrameRate()));
  // Who is late does not hurry afterwards.
  m_Due = std::max(m_Due + frame, now);
  double step = std::chrono::duration<double>(now - m_Last).count();
  m_Last = now;
  return step;
}

void FramePace::Restart() { m_Last = m_Due = Clock::now(); }

}  // namespace Engine
