#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <stdexcept>
#include <string>
#include <vector>

namespace Engine {

// A switch or file that somebody who starts the app got wrong. The text is one line that says what is wrong.
class UsageError : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

// What the app was told when it was started; `--help` explains it.
struct CommandLine {
  // The arguments without the program's name. Throws a UsageError.
  static CommandLine Read(std::span<const char* const> arguments);
  static std::string GetHelp();

  struct Screenshot {
    uint64_t Frame;
    std::string File;
  };

  bool IsHelp = false;
  bool IsHeadless = false;
  bool IsFullScreen = false;
  // 0 for no end.
  uint64_t FrameCount = 0;
  std::string PlayFile;
  std::string TouchFile;
  std::optional<uint64_t> MonkeySeed;
  std::vector<Screenshot> Screenshots;
  std::string SoundFile;
  // Frames from one report to the next; 0 for none.
  uint64_t ReportInterval = 0;
  // Empty for the app's own first scene.
  std::string Scene;
  std::string LogFile;
  std::string SettingsFile;
};

}  // namespace Engine
