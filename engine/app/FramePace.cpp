#include "engine/app/FramePace.h"

#include <algorithm>
#include <thread>

#include "engine/frame/Clock.h"

namespace Engine {
namespace {

// The screen's own rhythm does the fine work where it has one: a frame may begin this much early, and leaves
// the rest to the picture's way to the screen.
constexpr std::chrono::milliseconds Early(2);
// By so much the end of a picture may stray from that rhythm.
constexpr std::chrono::milliseconds Tremble(1);

}  // namespace

double FramePace::WaitForFrame() {
  std::this_thread::sleep_until(m_Due - Early);
  return BeginFrame(Clock::now());
}

double FramePace::BeginFrame(Clock::time_point now) {
  const auto frame =
      std::chrono::duration_cast<Clock::duration>(std::chrono::duration<double>(1.0 / Time::GetFrameRate()));
  const Clock::duration lost = std::max(now - m_Due - frame * MaxLeftOut, {});
  m_Due += lost + frame;
  const Clock::duration late = now + Tremble - m_Due;
  m_DueFrames = late < Clock::duration() ? 1 : 2 + static_cast<int>(late / frame);
  m_LeftOut = m_DueFrames > 1 && m_LeftOut < MaxLeftOut ? m_LeftOut + 1 : 0;
  return 1.0 / Time::GetFrameRate() + std::chrono::duration<double>(lost).count();
}

}  // namespace Engine
