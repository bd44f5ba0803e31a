#pragma once

#include "engine/scene/Singleton.h"

namespace KippoApp {

// Holds the target frame rate at 30 while the app is paused. A rate that somebody sets meanwhile stays.
class FrameRateCrashFix final : public Engine::PersistentSingleton<FrameRateCrashFix> {
 public:
  // Runs by itself when the app starts.
  static void TryGettingInstance() { GetInstance(); }

  void OnCreate() override { SetName("FrameRateCrashFix Singleton"); }
  void OnPause(bool isPaused) override;

 private:
  int m_TargetFrameRate = 0;
};

}  // namespace KippoApp
