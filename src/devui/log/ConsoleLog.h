#pragma once

#include <atomic>
#include <deque>
#include <mutex>

#include "devui/log/ConsoleMessage.h"

namespace KippoDebug {

// The log handler that copies every line for the console, and passes the call on unchanged.
//
// Lines come into a thread-safe, bounded intake queue, which drops its oldest and never makes a caller wait
// for a frame. The main thread drains it into the console's lines. It has shared ownership, because another
// thread may still be inside a call when the console goes.
class ConsoleLog final : public Engine::ILogHandler {
 public:
  // The previous handler may be null.
  explicit ConsoleLog(std::shared_ptr<ILogHandler> previous) : m_Previous(std::move(previous)) {}
  const std::shared_ptr<ILogHandler>& GetPrevious() const { return m_Previous; }

  // ---- On any thread ----

  void OnLog(Engine::LogType type, const Engine::Object* context, std::string_view format,
             std::span<const Engine::FormatArgument> arguments) override;
  void OnException(const std::exception& exception, const Engine::Object* context) override;
  // For the console alone.
  void AddToConsole(Engine::LogType type, std::string message, const Engine::Object* context,
                    bool forceToast);
  // Logs a JSON text, with its braces doubled, as the format's {0}.
  void LogJson(Engine::LogType type, const Engine::Object* context, std::string_view format,
               std::string_view json);

  // The bound of both queues.
  int GetMaxConsoleMessages() const { return m_maxConsoleMessages; }
  void SetMaxConsoleMessages(int count) { m_maxConsoleMessages = std::max(count, 0); }

  // ---- On the main thread ----

  // Moves what has come in to the console's lines, and trims those. The answer is what came in, until the
  // next call.
  const std::deque<ConsoleMessage>& Drain();
  // Oldest first.
  const std::deque<ConsoleMessage>& GetConsoleMessages() const { return m_ConsoleMessages; }
  // How many were trimmed so far: with its index, that makes a line's serial number.
  size_t GetTrimmedCount() const { return m_TrimmedCount; }

 private:
  const std::shared_ptr<ILogHandler> m_Previous;
  std::atomic<int> m_maxConsoleMessages = 500;
  // Game time, for the lines of other threads: they cannot read the engine's clock. It is that of the last
  // line of the main thread, or of the last drain.
  std::atomic<float> m_Time = 0;
  std::mutex m_IntakeMutex;
  std::deque<ConsoleMessage> m_LogHandlerMessages;
  std::deque<ConsoleMessage> m_Drained, m_ConsoleMessages;
  size_t m_TrimmedCount = 0;
};

}  // namespace KippoDebug
