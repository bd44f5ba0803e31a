#pragma once

#include <atomic>
#include <cstdio>
#include <mutex>
#include <thread>
#include <vector>

#include "engine/core/Event.h"
#include "engine/core/Log.h"

namespace Engine {

// A line as listeners see it.
struct LogMessage {
  std::string Text;
  std::string StackTrace;
  LogType Type = LogType::Log;
  bool IsFromMainThread = true;
};

// The handler in force at the start. Shows errors on the terminal, writes all lines to the log file if there
// is one, counts what went wrong, and tells listeners on the main thread.
class DefaultLogHandler : public virtual ILogHandler {
 public:
  static const std::shared_ptr<DefaultLogHandler>& Get();
  DefaultLogHandler();
  ~DefaultLogHandler() override;

  // Every line, on the main thread: at once when it was logged there, else at the start of the next frame.
  Event<const LogMessage&> OnMessage;
  void RaiseQueuedMessages();

  // Writes all lines to this file from now on, "-" being the terminal. False when it cannot be written.
  bool OpenFile(const std::string& path);
  // False after a line was lost, as on a full disk.
  bool IsFileWhole() const { return !m_File || !std::ferror(m_File); }
  // Errors and exceptions so far; a play without window takes its exit status from them.
  int GetErrorCount() const { return m_Errors; }
  int GetExceptionCount() const { return m_Exceptions; }

  void OnLog(LogType type, const Object* context, std::string_view format,
             std::span<const FormatArgument> arguments) override;
  void OnException(const std::exception& exception, const Object* context) override;

 private:
  void Handle(LogMessage message, const Object* context);

  std::thread::id m_MainThread;
  std::mutex m_Mutex;
  std::FILE* m_File = nullptr;
  std::vector<LogMessage> m_Queue;
  std::atomic<int> m_Errors{0}, m_Exceptions{0};
};

}  // namespace Engine
