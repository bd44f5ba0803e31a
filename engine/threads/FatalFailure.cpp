#include "engine/threads/FatalFailure.h"

#include <execinfo.h>
#include <signal.h>
#include <sys/mman.h>
#include <unistd.h>

#include <algorithm>
#include <atomic>
#include <exception>

#include "engine/threads/CurrentException.h"
#include "engine/threads/SignalStack.h"

namespace Engine {
namespace {

struct FatalSignal {
  int Number;
  std::string_view Name, Meaning;
  struct sigaction HandlerBefore{};
};

FatalSignal s_FatalSignals[] = {{SIGSEGV, "SIGSEGV", "Segmentation fault"},
                                {SIGBUS, "SIGBUS", "Bus error"},
                                {SIGFPE, "SIGFPE", "Arithmetic error"},
                                {SIGILL, "SIGILL", "Illegal instruction"},
                                {SIGABRT, "SIGABRT", "Aborted"}};
std::terminate_handler s_TerminateBefore;
std::atomic<void (*)(const FatalFailure&)> s_FatalListener;
// Only into a file does the C library write the names of calls without allocating. This one is in memory.
int s_TraceFile = -1;

std::string_view TraceWithoutAllocating() {
  static char text[8 << 10];
  void* frames[32];
  backtrace_symbols_fd(frames, backtrace(frames, std::size(frames)), s_TraceFile);
  return {text, static_cast<size_t>(std::max<ssize_t>(pread(s_TraceFile, text, sizeof text, 0), 0))};
}

// Once only: std::terminate goes on to abort, and the listener itself may fail.
void TellListener(std::string_view type, std::string_view message) {
  if (auto listener = s_FatalListener.exchange(nullptr)) listener({type, message, TraceWithoutAllocating()});
}

void OnFatalSignal(int number) {
  const FatalSignal& signal = *std::ranges::find(s_FatalSignals, number, &FatalSignal::Number);
  TellListener(signal.Name, signal.Meaning);
  sigaction(number, &signal.HandlerBefore, nullptr);
  raise(number);
}

void OnTerminate() {
  CurrentException exception = CurrentException::Describe();
  TellListener(exception.Type.empty() ? "terminate" : exception.Type, exception.Message);
  s_TerminateBefore();
}

void InstallFatalHandlers() {
  static SignalStack mainStack;
  s_TraceFile = memfd_create("stack trace", MFD_CLOEXEC);
  // The first call loads a library, which a signal handler must not do.
  void* frame;
  backtrace(&frame, 1);
  struct sigaction action{};
  action.sa_handler = OnFatalSignal;
  action.sa_flags = SA_ONSTACK;
  for (FatalSignal& signal : s_FatalSignals) sigaction(signal.Number, &action, &signal.HandlerBefore);
  s_TerminateBefore = std::set_terminate(OnTerminate);
}

}  // namespace

void FatalFailure::SetListener(void (*listener)(const FatalFailure&)) {
  if (listener && !s_TerminateBefore) InstallFatalHandlers();
  s_FatalListener = listener;
}

}  // namespace Engine
