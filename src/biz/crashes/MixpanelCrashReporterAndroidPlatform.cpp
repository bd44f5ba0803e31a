/*
 * Reports failures from three sources: exceptions logged on the main thread, exceptions that end
 * another thread, and fatal failures of the process. The first two are tracked as events. A fatal
 * failure is only handed on to be saved for the next launch, and so is a crash whose tracking
 * throws.
 */
#include "biz/crashes/MixpanelCrashReporterAndroidPlatform.h"

#include <cstdio>

using namespace Engine;

namespace KippoBiz {

MixpanelCrashReporterAndroidPlatform::~MixpanelCrashReporterAndroidPlatform() {
  s_Listening = nullptr;
  EndReferences();
}

void MixpanelCrashReporterAndroidPlatform::InitializePlatformTracker() {
  using Self = MixpanelCrashReporterAndroidPlatform;
  DefaultLogHandler::Get()->OnMessage.Add<&Self::OnLogMessage>(*this);
  Engine::OnUnhandledException.Add<&Self::OnUnhandledException>(*this);
  // Set before the listener is installed, so that the first fatal failure it hears already finds
  // the reporter.
  s_Listening = this;
  FatalFailure::SetListener(&OnFatalFailure);
}

void MixpanelCrashReporterAndroidPlatform::OnLogMessage(const LogMessage& message) {
  if (message.Type != LogType::Exception || !message.IsFromMainThread) return;
  // A report cannot feed itself: the log's listeners do not hear what is logged while they run.
  try {
    TrackUnhandledExceptionEvent({message.Text, "Exception", message.StackTrace});
  } catch (const std::exception& exception) {
    std::fprintf(stderr, "An exception could not be reported: %s\n", exception.what());
  }
}

void MixpanelCrashReporterAndroidPlatform::OnUnhandledException(const UnhandledException& exception) {
  const Failure failure{exception.Type, exception.Message, exception.StackTrace};
  try {
    TrackCrashEvent(failure);
  } catch (...) {
    SaveCrashLogForNextLaunch(failure);
  }
}

void MixpanelCrashReporterAndroidPlatform::OnFatalFailure(const FatalFailure& failure) {
  // Null once the reporter is being destroyed, and the failure is then dropped.
  if (const auto* reporter = s_Listening.load())
    reporter->SaveCrashLogForNextLaunch({failure.Type, failure.Message, failure.StackTrace});
}

}  // namespace KippoBiz
