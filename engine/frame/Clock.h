#pragma once

#include <cstdint>

namespace Engine {

// The times of a running world. Settings take effect at once.
class Clock {
 public:
  // Moves on by one frame that took the given real time.
  void Advance(double realStep);
  // Moves on by one physics step if game time has come to it.
  bool AdvancePhysics();

  double Time = 0;         // game time, seconds: scaled, each step capped
  double RealTime = 0;     // unscaled, also while the app is hidden
  double PhysicsTime = 0;  // game time of the last physics step
  float FrameStep = 0;     // game time of this frame
  float RealFrameStep = 0;
  uint64_t FrameCount = 0;  // 1 in the first frame
  uint64_t PhysicsStepCount = 0;

  float FixedStep = 0.02f;
  float MaxFrameStep = 1.0f / 3;
  float TimeScale = 1;
  int TargetFrameRate = -1;
};

// The clock of the running world, in seconds.
namespace Time {

float GetTime();
// How far game time moved in this frame.
float GetFrameStep();
float GetRealTime();
float GetRealFrameStep();
// Game time of the last physics step.
float GetPhysicsTime();
// In a physics step: how far it is on its way from the last frame but one, 0, to the last one, 1. What frames
// move, such as fingers, must be read there: what follows it by steps would judder.
float GetStepFactor();
uint64_t GetFrameCount();

// Game seconds between two physics steps.
float GetFixedStep();
void SetFixedStep(float seconds);
// A frame never moves game time on by more.
float GetMaxFrameStep();
void SetMaxFrameStep(float seconds);
float GetTimeScale();
void SetTimeScale(float scale);
// Frames a second to aim for; below 1 it paces like 60.
int GetTargetFrameRate();
void SetTargetFrameRate(int framesPerSecond);
// The rate in force: the target, or 60.
int GetFrameRate();

}  // namespace Time
}  // namespace Engine
