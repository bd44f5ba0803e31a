#pragma once

#include <functional>
#include <string>
#include <thread>

#include "engine/core/Event.h"

namespace Engine {

// An exception that nobody caught.
struct UnhandledException {
  // The name of its class, without namespace.
  std::string Type;
  std::string Message;
  std::string StackTrace;
};

// Starts a thread whose failure does not end the app: an exception that leaves the work is logged, told to
// OnUnhandledException, and ends only that thread.
std::jthread StartThread(std::function<void()> work);

// Raised on the thread that failed, so listeners must be thread-safe.
inline Event<const UnhandledException&> OnUnhandledException;

// Whether this is the thread that runs the frames.
bool IsMainThread();

}  // namespace Engine
