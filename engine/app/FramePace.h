#pragma once

#include <chrono>
#include <utility>

namespace Engine {

// Keeps the frames of a window to the target frame rate (a fixed time step). Springs count frames, so play
// must not wait for slow drawing: frames that are late are caught up on without their pictures (frame
// skipping).
class FramePace {
 public:
  using Clock = std::chrono::steady_clock;
  static constexpr int MaxLeftOut = 5;

  // Waits until the next frame is due, and begins it. Returns what BeginFrame does.
  double WaitForFrame();
  // Returns the seconds of game time that the frame stands for: one frame of the target rate. After a hold
  // that is too long to catch up on, the rest of the hold is added.
  double BeginFrame(Clock::time_point now);
  // Whether there is time for a picture of the frame that has begun.
  bool HasPicture() const { return m_LeftOut == 0; }
  // How many frames are due, the one that has begun included.
  int GetDueFrames() const { return m_DueFrames; }
  // The next frame is due now. Returns the seconds that no frame has counted; less than 0 when the last one
  // counted too many.
  double Restart(Clock::time_point now = Clock::now()) {
    return std::chrono::duration<double>(now - std::exchange(m_Due, now)).count();
  }

 private:
  Clock::time_point m_Due = Clock::now();
  // Frames in a row without a picture, this one included.
  int m_LeftOut = 0;
  int m_DueFrames = 1;
};

}  // namespace Engine
