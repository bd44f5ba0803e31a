#pragma once

#include "engine/scene/Component.h"

namespace KippoApp {

// Holds the target frame rate at 30 while the app is paused. A rate that somebody sets meanwhile stays.
class FrameRateCrashFix final : public Engine::Component {
 public:
  // The one of the app, made on first use. Null once the app quits.
  static FrameRateCrashFix* GetInstance();
  // Runs by itself when the app starts.
  static void TryGettingInstance() { GetInstance(); }

  void OnCreate() override { SetName("FrameRateCrashFix Singleton"); }
  void OnPause(bool isPaused) override;

 private:
  int m_TargetFrameRate = 0;
};

}  // namespace KippoApp
