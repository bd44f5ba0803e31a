#include "biz/crashes/AbstractMixpanelCrashReporter.h"

#include <fcntl.h>
#include <unistd.h>

#include <cctype>
#include <cstdlib>
#include <filesystem>

#include "biz/Facade.h"
#include "engine/core/Json.h"
#include "engine/device/Files.h"
#include "engine/device/Folders.h"

using namespace Engine;

namespace KippoBiz {
namespace {

// Writes JSON with nothing but system calls and a buffer of its own.
class SignalSafeJsonFile {
 public:
  explicit SignalSafeJsonFile(const char* path) {
    // One that root left, as after sudo, can be deleted but not written.
    unlink(path);
    m_File = open(path, O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0600);
  }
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

// Without folders, which may tell the user's name: of a path only its last part stays. Folders may have
// spaces in their names, so a path goes on up to a quote, a bracket, a colon or the end of the line.
std::string HideFolders(std::string text) {
  // Here the last part is the name.
  const char* variable = std::getenv("HOME");
  const std::string_view home = variable ? variable : "", sign = "/~";
  for (size_t i = 0; home.size() > 1 && (i = text.find(home, i)) != text.npos; i += sign.size())
    text.replace(i, home.size(), sign);
  std::string shown;
  for (size_t i = 0; i < text.size(); ++i) {
    const bool isInWord = !shown.empty() && (std::isalnum(static_cast<unsigned char>(shown.back())) != 0);
    if (text[i] == '/' && !isInWord)
      if (const size_t last = text.rfind('/', text.find_first_of("\"()[]<>:\n", i)); last > i) i = last + 1;
    if (i < text.size()) shown += text[i];
  }
  return shown;
}

// The event travels in an address, and servers refuse those beyond some 8000 letters.
constexpr size_t MaxStackTraceLength = 3000;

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
  const std::optional<std::string> text = Files::Read(m_CrashLogFilePath);
  // There is none, or the next start may read it.
  if (!text) return;
  // Else it would be told again at every start.
  if (std::error_code ignored; !std::filesystem::remove(m_CrashLogFilePath, ignored)) return;
  const Json crash = Json::Parse(*text);
  // The last member is missing when the disk was full, or the power went.
  if (!crash["stackTrace"].IsText())
    return Log::Warning(nullptr, "The previous run's crash file is broken and was deleted.");
  Track("App Crashed", {crash["type"].AsText(), crash["message"].AsText(), crash["stackTrace"].AsText()});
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
  auto clean = [](std::string_view text) { return HideFolders(std::string(text)); };
  Facade::TrackEvent(eventName, Json::Members{{"Exception Type", clean(failure.Type)},
                                              {"Exception Message", clean(failure.Message)},
                                              {"Exception StackTrace",
                                               clean(failure.StackTrace).substr(0, MaxStackTraceLength)}});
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
