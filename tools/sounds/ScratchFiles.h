#pragma once

#include <filesystem>
#include <map>
#include <string>
#include <vector>

namespace Sounds {

// Files in memory, where programs leave their output: on a disk that fills, some leave half of it and report
// success. The files go away with this object.
class ScratchFiles {
 public:
  ScratchFiles() = default;
  ~ScratchFiles();
  ScratchFiles(const ScratchFiles&) = delete;
  ScratchFiles& operator=(const ScratchFiles&) = delete;

  // The file of that name, which is empty at first. The path holds here and in the programs that Run starts.
  std::filesystem::path GetPath(const std::string& name) const;

  struct Result {
    bool Succeeded;
    std::string Log;  // what the program printed
  };

  // Runs a program without a shell, with an empty environment, so that nobody's own settings change a sound.
  // Throws std::runtime_error when the program is not installed.
  Result Run(const std::vector<std::string>& arguments) const;

 private:
  // File descriptors.
  mutable std::map<std::string, int> m_Files;
};

}  // namespace Sounds
