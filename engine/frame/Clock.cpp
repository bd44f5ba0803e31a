/*
 * Turns the real length of a frame into game time, capped and scaled, and lets physics follow in
 * steps of fixed length. AdvancePhysics takes one step a call and returns false when the next
 * would pass game time, so a loop over it catches up. The functions in Time work on the clock of
 * the current world.
 */
#include "engine/frame/Clock.h"

#include <algorithm>

#include "engine/core/Math.h"
#include "engine/frame/World.h"

namespace Engine {

void Clock::Advance(double realStep) {
  realStep = std::max(realStep, 0.0);
  ++FrameCount;
  RealTime += realStep;
  RealFrameStep = static_cast<float>(realStep);
  // The cap comes before the scale: with 1/3 and a scale of 0.5, a frame of one second counts as
  // 1/6.
  FrameStep = static_cast<float>(std::min<double>(realStep, MaxFrameStep)) * TimeScale;
  Time += FrameStep;
}

bool Clock::AdvancePhysics() {
  // Half a microsecond of tolerance keeps one step a frame when both have the same length.
  if (PhysicsTime + FixedStep > Time + 5e-7) return false;
  // From equal times, a frame of 0.05 with steps of 0.02 gives two steps and leaves 0.01 for the
  // next frame.
  PhysicsTime += FixedStep;
  ++PhysicsStepCount;
  return true;
}

namespace Time {
namespace {
Clock& Current() { return World::Current().GetClock(); }
}  // namespace

float GetTime() { return static_cast<float>(Current().Time); }
float GetFrameStep() { return Current().FrameStep; }
float GetRealTime() { return static_cast<float>(Current().RealTime); }
float GetRealFrameStep() { return Current().RealFrameStep; }
float GetPhysicsTime() { return static_cast<float>(Current().PhysicsTime); }
float GetStepFactor() {
  const Clock& clock = Current();
  // Time 1.00, physics 0.98 and a frame of 0.05 give 1 - 0.02 / 0.05 = 0.6. The frame step is 0
  // while the scale is 0, hence the least divisor.
  return Clamp01(static_cast<float>(1 - (clock.Time - clock.PhysicsTime) / std::max(clock.FrameStep, 1e-6f)));
}
uint64_t GetFrameCount() { return Current().FrameCount; }
float GetFixedStep() { return Current().FixedStep; }
// With a step of 0, AdvancePhysics could return true without end.
void SetFixedStep(float seconds) { Current().FixedStep = std::max(seconds, 0.0001f); }
float GetMaxFrameStep() { return Current().MaxFrameStep; }
void SetMaxFrameStep(float seconds) { Current().MaxFrameStep = std::max(seconds, 0.0001f); }
float GetTimeScale() { return Current().TimeScale; }
void SetTimeScale(float scale) { Current().TimeScale = std::max(scale, 0.0f); }
int GetTargetFrameRate() { return Current().TargetFrameRate; }
void SetTargetFrameRate(int framesPerSecond) { Current().TargetFrameRate = framesPerSecond; }
int GetFrameRate() { return GetTargetFrameRate() < 1 ? 60 : GetTargetFrameRate(); }

}  // namespace Time
}  // namespace Engine
