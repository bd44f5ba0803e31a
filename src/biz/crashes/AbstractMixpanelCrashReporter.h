#pragma once

#include <string>
#include <string_view>

#include "engine/core/Log.h"
#include "engine/core/Ref.h"

namespace KippoBiz {

// Turns failures into analytics events. One that cannot be tracked at once goes into the crash file,
// "exception.txt" among the app's own files, and is tracked at the next start.
class AbstractMixpanelCrashReporter : public Engine::Referable {
 public:
  // Tracks and deletes the crash file of the previous run, then begins to listen.
  void StartTracker();

 protected:
  struct Failure {
    std::string_view Type, Message, StackTrace;
  };

  virtual void InitializePlatformTracker() = 0;

  // These two throw on any thread but the main one.
  static void TrackCrashEvent(const Failure& failure);
  static void TrackUnhandledExceptionEvent(const Failure& failure);
  // Thread-safe and async-signal-safe: it neither locks nor allocates.
  void SaveCrashLogForNextLaunch(const Failure& failure) const;

 private:
  static void Track(std::string_view eventName, const Failure& failure);
  void SendAndPurgePreviousLaunchCrashLog() const;

  std::string m_CrashLogFilePath;
};

// For platforms on which failures cannot be heard.
class MixpanelCrashReporterMockPlatform final : public AbstractMixpanelCrashReporter {
  void InitializePlatformTracker() override {
    Engine::Log::Warning(nullptr, "Mixpanel crash reporter is not supported on the current build target.");
  }
};

}  // namespace KippoBiz
