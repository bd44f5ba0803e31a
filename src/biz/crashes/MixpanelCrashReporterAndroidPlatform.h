#pragma once

#include <atomic>

#include "biz/crashes/AbstractMixpanelCrashReporter.h"
#include "engine/core/DefaultLogHandler.h"
#include "engine/threads/FatalFailure.h"
#include "engine/threads/Thread.h"

namespace KippoBiz {

// Hears of exceptions that are logged on the main thread, of those that end another thread, and of what ends
// the process. There is one at a time.
class MixpanelCrashReporterAndroidPlatform final : public AbstractMixpanelCrashReporter {
 public:
  ~MixpanelCrashReporterAndroidPlatform() override;

 private:
  void InitializePlatformTracker() override;
  void OnLogMessage(const Engine::LogMessage& message);
  void OnUnhandledException(const Engine::UnhandledException& exception);
  static void OnFatalFailure(const Engine::FatalFailure& failure);

  // A plain pointer, because a signal handler reads it.
  inline static std::atomic<const MixpanelCrashReporterAndroidPlatform*> s_Listening;
};

}  // namespace KippoBiz
