#pragma once

#include <memory>
#include <mutex>
#include <string>
#include <utility>
#include <vector>

#include "engine/core/Log.h"
#include "engine/core/Object.h"

namespace Engine::Testing {

// Takes the place of the log for as long as it lives, and keeps what went wrong: warnings, errors and
// exceptions. A line with a context ends in its name: "broken [Frog]".
class RecordedLog {
 public:
  RecordedLog() { Log::SetHandler(m_Handler); }
  ~RecordedLog() { Log::SetHandler(m_Before); }
  RecordedLog(const RecordedLog&) = delete;
  RecordedLog& operator=(const RecordedLog&) = delete;

  // The lines since the last call.
  std::vector<std::string> Take() {
    std::lock_guard lock(m_Handler->Mutex);
    return std::exchange(m_Handler->Lines, {});
  }

 private:
  struct Handler final : ILogHandler {
    void OnLog(LogType type, const Object* context, std::string_view format,
               std::span<const FormatArgument> arguments) override {
      if (type != LogType::Log) Add(FormatList(format, arguments), context);
    }
    void OnException(const std::exception& exception, const Object* context) override {
      Add(exception.what(), context);
    }
    void Add(const std::string& text, const Object* context) {
      std::lock_guard lock(Mutex);
      Lines.push_back(context ? text + " [" + context->GetName() + "]" : text);
    }
    std::mutex Mutex;
    std::vector<std::string> Lines;
  };
  std::shared_ptr<ILogHandler> m_Before = Log::GetHandler();
  std::shared_ptr<Handler> m_Handler = std::make_shared<Handler>();
};

}  // namespace Engine::Testing
