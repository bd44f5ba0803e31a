#pragma once

#include <exception>
#include <memory>
#include <string>
#include <string_view>

#include "engine/core/Format.h"

namespace Engine {

class Object;

enum class LogType { Error = 0, Assert = 1, Warning = 2, Log = 3, Exception = 4 };

// Receives every line that the app logs. Both entries may be called on any thread.
class ILogHandler {
 public:
  virtual ~ILogHandler() = default;
  virtual void OnLog(LogType type, const Object* context, std::string_view format,
                     std::span<const FormatArgument> arguments) = 0;
  virtual void OnException(const std::exception& exception, const Object* context) = 0;
};

// The one logger. The context is the object that a line is about, or null.
namespace Log {

// The handler in force. A new one may keep the old one and pass lines on to it.
std::shared_ptr<ILogHandler> GetHandler();
void SetHandler(std::shared_ptr<ILogHandler> handler);

void Write(LogType type, const Object* context, std::string_view format,
           std::span<const FormatArgument> arguments);
void Exception(const std::exception& exception, const Object* context = nullptr);
// Logs the exception that is being handled; for use inside catch (...).
void CurrentException(const Object* context = nullptr);

template <class... T>
void Write(LogType type, const Object* context, std::string_view format, const T&... values) {
  if constexpr (sizeof...(T) == 0) {
    Write(type, context, format, std::span<const FormatArgument>());
  } else {
    const FormatArgument arguments[] = {FormatArgument(values)...};
    Write(type, context, format, std::span<const FormatArgument>(arguments));
  }
}
template <class... T>
void Message(const Object* context, std::string_view format, const T&... values) {
  Write(LogType::Log, context, format, values...);
}
template <class... T>
void Warning(const Object* context, std::string_view format, const T&... values) {
  Write(LogType::Warning, context, format, values...);
}
template <class... T>
void Error(const Object* context, std::string_view format, const T&... values) {
  Write(LogType::Error, context, format, values...);
}

}  // namespace Log
}  // namespace Engine
