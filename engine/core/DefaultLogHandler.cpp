/*
 * Writes log lines to a file and the terminal, counts errors and exceptions, and passes lines to
 * listeners on the main thread. OnLog and OnException both build a LogMessage and end in Handle,
 * which writes it at once on the calling thread. Lines from other threads then wait in m_Queue
 * until RaiseQueuedMessages is called. One mutex guards the file and the queue.
 */
#include "engine/core/DefaultLogHandler.h"

#include <utility>

#include "engine/core/Object.h"
#include "engine/core/StackTrace.h"
#include "engine/core/TypeName.h"

namespace Engine {
namespace {

// The first calls of a stack trace are the logger's own.
constexpr int LoggerCalls = 2;

// A listener that logs while it handles a line does not hear itself.
void RaiseOnce(const Event<const LogMessage&>& event, const LogMessage& message) {
  static bool isRaising = false;
  // Lines logged by a listener are still written, but not raised. Event::Raise catches what
  // listeners throw, so the flag is reset afterwards.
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

// The thread that makes the handler counts as the main thread.
DefaultLogHandler::DefaultLogHandler() : m_MainThread(std::this_thread::get_id()) {}

DefaultLogHandler::~DefaultLogHandler() {
  if (m_File && m_File != stderr) std::fclose(m_File);
}

bool DefaultLogHandler::OpenFile(const std::string& path) {
  // The new file is opened before the old one is closed, so a failure leaves logging as it was.
  std::FILE* file = path == "-" ? stderr : std::fopen(path.c_str(), "w");
  if (!file) return false;
  std::lock_guard lock(m_Mutex);
  if (m_File && m_File != stderr) std::fclose(m_File);
  m_File = file;
  return true;
}

void DefaultLogHandler::OnLog(LogType type, const Object* context, std::string_view format,
                              std::span<const FormatArgument> arguments) {
  bool isError = type == LogType::Error || type == LogType::Assert;
  if (isError) ++m_Errors;
  Handle({FormatList(format, arguments), isError ? GetStackTrace(LoggerCalls) : std::string(), type},
         context);
}

void DefaultLogHandler::OnException(const std::exception& exception, const Object* context) {
  ++m_Exceptions;
  Handle({Demangle(typeid(exception).name()) + ": " + exception.what(), GetStackTrace(exception),
          LogType::Exception},
         context);
}

void DefaultLogHandler::Handle(LogMessage message, const Object* context) {
  {
    // Held while writing, so that lines of several threads do not mix, but released before
    // listeners run: one that logs comes back here and would lock the same mutex twice.
    std::lock_guard lock(m_Mutex);
    auto write = [&](std::FILE* file) {
      std::fprintf(file, "%s%s%s%s%s\n", Mark(message.Type), message.Text.c_str(), context ? " [" : "",
                   context ? context->GetName().c_str() : "", context ? "]" : "");
      // Flushing keeps the line if the program crashes, and lets a full disk show up in
      // IsFileWhole.
      std::fflush(file);
    };
    if (m_File) write(m_File);
    // When the log file is the terminal itself, the line is there already.
    if (m_File != stderr && message.Type != LogType::Log && message.Type != LogType::Warning) write(stderr);
    if (std::this_thread::get_id() != m_MainThread) {
      message.IsFromMainThread = false;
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
    // Taking the whole queue keeps the lock short. Lines queued while listeners run wait for the
    // next call.
    messages.swap(m_Queue);
  }
  for (const LogMessage& message : messages) RaiseOnce(OnMessage, message);
}

}  // namespace Engine
