#include "engine/core/DefaultLogHandler.h"

#include <execinfo.h>

#include <cstdlib>
#include <utility>

#include "engine/core/Object.h"
#include "engine/core/TypeName.h"

namespace Engine {
namespace {

// "zimble(_ZN4Frog3HopEv+0x1f) [0x55d0]" -> "Frog::Hop()". A line without a name stays as it is.
std::string DescribeFrame(const std::string& line) {
  size_t open = line.rfind('('), plus = line.find('+', open);
  if (plus == std::string::npos || plus == open + 1) return line;
  std::string name = line.substr(open + 1, plus - open - 1);
  return name.starts_with("_Z") ? Demangle(name.c_str()) : name;
}

std::string StackTrace() {
  void* frames[32];
  int count = backtrace(frames, 32);
  std::unique_ptr<char*, decltype(&std::free)> names(backtrace_symbols(frames, count), &std::free);
  std::string text;
  // The first frames are the logger's own.
  for (int i = 3; names && i < count; ++i) text += DescribeFrame(names.get()[i]) + "\n";
  return text;
}

// A listener that logs while it handles a line does not hear itself.
void RaiseOnce(const Event<const LogMessage&>& event, const LogMessage& message) {
  static bool isRaising = false;
  if (std::exchange(isRaising, true)) return;
  event.Raise(message);
  isRaising = false;
}

const char* Mark(LogType type) {
  switch (type) {
    case LogType::Error:
      return "error: ";
    case LogType::Assert:
      return "assertion: ";
    case LogType::Warning:
      return "warning: ";
    case LogType::Log:
      return "";
    case LogType::Exception:
      return "exception: ";
  }
  return "";
}

}  // namespace

const std::shared_ptr<DefaultLogHandler>& DefaultLogHandler::Get() {
  static const auto handler = std::make_shared<DefaultLogHandler>();
  return handler;
}

DefaultLogHandler::DefaultLogHandler() : m_MainThread(std::this_thread::get_id()), m_File(stderr) {}

DefaultLogHandler::~DefaultLogHandler() {
  if (m_File != stderr) std::fclose(m_File);
}

bool DefaultLogHandler::OpenFile(const std::string& path) {
  std::FILE* file = std::fopen(path.c_str(), "w");
  if (!file) return false;
  std::lock_guard lock(m_Mutex);
  if (m_File != stderr) std::fclose(m_File);
  m_File = file;
  return true;
}

void DefaultLogHandler::OnLog(LogType type, const Object* context, std::string_view format,
                              std::span<const FormatArgument> arguments) {
  bool isError = type == LogType::Error || type == LogType::Assert;
  if (isError) ++m_Errors;
  Handle({FormatList(format, arguments), isError ? StackTrace() : std::string(), type}, context);
}

void DefaultLogHandler::OnException(const std::exception& exception, const Object* context) {
  ++m_Exceptions;
  Handle({Demangle(typeid(exception).name()) + ": " + exception.what(), StackTrace(), LogType::Exception},
         context);
}

void DefaultLogHandler::Handle(LogMessage message, const Object* context) {
  {
    std::lock_guard lock(m_Mutex);
    std::fprintf(m_File, "%s%s%s%s%s\n", Mark(message.Type), message.Text.c_str(), context ? " [" : "",
                 context ? context->GetName().c_str() : "", context ? "]" : "");
    std::fflush(m_File);
    if (std::this_thread::get_id() != m_MainThread) {
      m_Queue.push_back(std::move(message));
      return;
    }
  }
  RaiseOnce(OnMessage, message);
}

void DefaultLogHandler::RaiseQueuedMessages() {
  std::vector<LogMessage> messages;
  {
    std::lock_guard lock(m_Mutex);
    messages.swap(m_Queue);
  }
  for (const LogMessage& message : messages) RaiseOnce(OnMessage, message);
}

}  // namespace Engine
