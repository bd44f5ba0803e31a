/*
 * Runs work on a new thread and reports what it throws, and remembers the main thread by an id
 * taken during static initialization.
 */
#include "engine/threads/Thread.h"

#include "engine/core/StackTrace.h"
#include "engine/threads/CurrentException.h"
#include "engine/threads/SignalStack.h"

namespace Engine {
namespace {

const std::thread::id s_MainThread = std::this_thread::get_id();

}  // namespace

std::jthread StartThread(std::function<void()> work) {
  // The returned jthread joins when it is destroyed, so dropping it waits for the work.
  return std::jthread([work = std::move(work)] {
    SignalStack stack;
    // Call it only inside a catch block: it describes the exception being handled, and copies the
    // texts because they last no longer than that.
    auto tell = [](std::string stackTrace) {
      Log::CurrentException();
      CurrentException exception = CurrentException::Describe();
      OnUnhandledException.Raise(
          {std::string(exception.Type), std::string(exception.Message), std::move(stackTrace)});
    };
    try {
      work();
    } catch (const std::exception& exception) {
      tell(GetStackTrace(exception));
    } catch (...) {
      tell(GetStackTrace());
    }
  });
}

bool IsMainThread() { return std::this_thread::get_id() == s_MainThread; }

}  // namespace Engine
