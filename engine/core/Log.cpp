/*
 * Passes log calls on to one handler shared by the whole program. The mutex guards only the
 * pointer to it: OnLog and OnException run without the lock, so a handler may itself log.
 */
#include "engine/core/Log.h"

#include <mutex>
#include <stdexcept>

#include "engine/core/DefaultLogHandler.h"

namespace Engine::Log {
namespace {

struct Current {
  std::mutex Mutex;
  std::shared_ptr<ILogHandler> Handler = DefaultLogHandler::Get();
};
Current& GetCurrent() {
  static Current current;
  return current;
}

}  // namespace

std::shared_ptr<ILogHandler> GetHandler() {
  Current& current = GetCurrent();
  std::lock_guard lock(current.Mutex);
  // Returns a copy of the pointer, so the handler stays alive for its user even if SetHandler
  // replaces it meanwhile.
  return current.Handler;
}

void SetHandler(std::shared_ptr<ILogHandler> handler) {
  if (!handler) handler = DefaultLogHandler::Get();
  Current& current = GetCurrent();
  std::lock_guard lock(current.Mutex);
  // The old one may log when it goes, so that happens after the lock.
  current.Handler.swap(handler);
}

void Write(LogType type, const Object* context, std::string_view format,
           std::span<const FormatArgument> arguments) {
  GetHandler()->OnLog(type, context, format, arguments);
}

void Exception(const std::exception& exception, const Object* context) {
  GetHandler()->OnException(exception, context);
}

// Call it only while an exception is being handled: it is thrown again to find its type, and
// without one that ends the program.
void CurrentException(const Object* context) {
  try {
    throw;
  } catch (const std::exception& exception) {
    Exception(exception, context);
  } catch (...) {
    Exception(std::runtime_error("unknown exception"), context);
  }
}

}  // namespace Engine::Log
