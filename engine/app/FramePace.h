#pragma once

#include <chrono>

namespace Engine {

// Keeps the frames of a window to the target frame rate, and measures them.
class FramePace {
 public:
  // Waits until the next frame is due. Returns the seconds since the last one.
  double WaitForFrame();
  // The time until the next frame does not count.
  void Restart();

 private:
  using Clock = std::chrono::steady_clock;
  Clock::time_point m_Last = Clock::now(), m_Due = m_Last;
};

}  // namespace Engine
