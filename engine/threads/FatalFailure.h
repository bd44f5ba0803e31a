#pragma once

#include <string_view>

namespace Engine {

// What ends the process: a fatal signal, or std::terminate.
struct FatalFailure {
  // Hears of the first one, on the thread that failed; then the process dies as it would have without it.
  // The listener runs in a signal handler, so it must be async-signal-safe: no locks, no allocation, no log.
  // Null for none. Main thread only.
  static void SetListener(void (*listener)(const FatalFailure&));

  // "SIGSEGV", or the class of the exception without namespace.
  std::string_view Type;
  std::string_view Message;
  // With mangled names, which c++filt makes readable.
  std::string_view StackTrace;
};

}  // namespace Engine
