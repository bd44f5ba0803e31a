#pragma once

#include <filesystem>
#include <string>
#include <vector>

namespace Sounds {

// A folder of its own beside a target, where programs leave their output. It goes away with this object.
class ScratchFolder {
 public:
  explicit ScratchFolder(const std::filesystem::path& target);
  ~ScratchFolder();
  ScratchFolder(const ScratchFolder&) = delete;
  ScratchFolder& operator=(const ScratchFolder&) = delete;

  std::filesystem::path GetPath(const std::string& name) const { return m_Folder / name; }

  struct Result {
    bool Succeeded;
    std::string Log;  // what the program printed
  };

  // Runs a program without a shell, with an empty environment, so that nobody's own settings change a sound.
  // Throws std::runtime_error when the program is not installed.
  Result Run(const std::vector<std::string>& arguments) const;

 private:
  std::filesystem::path m_Folder;
};

}  // namespace Sounds
