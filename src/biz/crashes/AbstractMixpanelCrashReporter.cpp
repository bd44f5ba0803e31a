#include "biz/crashes/AbstractMixpanelCrashReporter.h"

#include <fcntl.h>
#include <unistd.h>

#include <filesystem>
#include <sstream>

#include "biz/Facade.h"
#include "engine/device/Files.h"
#include "engine/device/Folders.h"
#include "utils/text/JsonConvert.h"

using namespace Engine;

namespace KippoBiz {
namespace {

// Writes JSON with nothing but system calls and a buffer of its own.
class SignalSafeJsonFile {
 public:
  explicit SignalSafeJsonFile(const char* path)
      : m_File(open(path, O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0600)) {}
  SignalSafeJsonFile(const SignalSafeJsonFile&) = delete;
  ~SignalSafeJsonFile() {
    Flush();
    close(m_File);
  }

  void Write(std::string_view json) {
    for (char letter : json) {
      if (m_Size == sizeof m_Buffer) Flush();
      m_Buffer[m_Size++] = letter;
    }
  }
  void WriteText(std::string_view text) {
    Write("\"");
    for (const char& letter : text) {
      auto code = static_cast<unsigned char>(letter);
      const char escape[] = {
          '\\', 'u', '0', '0', "0123456789abcdef"[code / 16], "0123456789abcdef"[code % 16]};
      if (letter == '\n')
        Write("\\n");
      else if (code < ' ' || letter == '"' || letter == '\\')
        Write({escape, sizeof escape});
      else
        Write({&letter, 1});
    }
    Write("\"");
  }

 private:
  // There is nobody to tell when it fails.
  void Flush() { [[maybe_unused]] ssize_t written = write(m_File, m_Buffer, std::exchange(m_Size, 0)); }

  int m_File;
  char m_Buffer[1024];
  size_t m_Size = 0;
};

// Without folders, which may tell the user's name. And not too long: the event travels in an address, and
// servers refuse those beyond some 8000 letters.
std::string Shorten(std::string_view stackTrace) {
  constexpr size_t Longest = 3000;
  std::istringstream lines{std::string(stackTrace)};
  std::string text;
  for (std::string line; std::getline(lines, line);) {
    if (line.starts_with('/')) line.erase(0, line.rfind('/') + 1);
    if (!text.empty()) text += '\n';
    text += line.substr(0, Longest - text.size());
    if (text.size() == Longest) break;
  }
  return text;
}

}  // namespace

void AbstractMixpanelCrashReporter::StartTracker() {
  m_CrashLogFilePath = Folders::GetPersistent() + "/exception.txt";
  try {
    SendAndPurgePreviousLaunchCrashLog();
  } catch (...) {
    Log::CurrentException();
  }
  InitializePlatformTracker();
}

void AbstractMixpanelCrashReporter::SendAndPurgePreviousLaunchCrashLog() const {
  if (!std::filesystem::exists(m_CrashLogFilePath)) return;
  std::string text = Files::Read(m_CrashLogFilePath).value_or("");
  std::filesystem::remove(m_CrashLogFilePath);
  const auto crash = KippoUtils::JsonConvert::DeserializeObject<std::map<std::string, std::string>>(text);
  Track("App Crashed", {crash.at("type"), crash.at("message"), crash.at("stackTrace")});
}

void AbstractMixpanelCrashReporter::TrackCrashEvent(const Failure& failure) {
  Log::Message(nullptr,
               "[MixpanelCrashReporter] - Unhandled crash exception occured.\nName: {0}\nMessage: "
               "{1}\nStackTrace: {2}",
               failure.Type, failure.Message, failure.StackTrace);
  Track("App Crashed", failure);
  Facade::ArchiveEvents();
}

void AbstractMixpanelCrashReporter::TrackUnhandledExceptionEvent(const Failure& failure) {
  Log::Message(
      nullptr,
      "[MixpanelCrashReporter] - Unhandled exception occured.\nName: {0}\nMessage: {1}\nStackTrace: {2}",
      failure.Type, failure.Message, failure.StackTrace);
  Track("App Unhandled Exception", failure);
  Facade::ArchiveEvents();
}

void AbstractMixpanelCrashReporter::Track(std::string_view eventName, const Failure& failure) {
  Facade::TrackEvent(eventName, Json::Members{{"Exception Type", failure.Type},
                                              {"Exception Message", failure.Message},
                                              {"Exception StackTrace", Shorten(failure.StackTrace)}});
}

void AbstractMixpanelCrashReporter::SaveCrashLogForNextLaunch(const Failure& failure) const {
  SignalSafeJsonFile file(m_CrashLogFilePath.c_str());
  file.Write(R"({"type":)");
  file.WriteText(failure.Type);
  file.Write(R"(,"message":)");
  file.WriteText(failure.Message);
  file.Write(R"(,"stackTrace":)");
  file.WriteText(failure.StackTrace);
  file.Write("}");
}

}  // namespace KippoBiz
