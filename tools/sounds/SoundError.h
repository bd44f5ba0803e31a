#pragma once

#include <filesystem>
#include <stdexcept>
#include <string>

namespace Sounds {

// What is wrong with a sound somebody wrote: the text reads "file:line: what is wrong". Line 0 means the
// whole file.
class SoundError : public std::runtime_error {
 public:
  SoundError(const std::filesystem::path& file, int line, const std::string& text)
      : std::runtime_error(file.string() + (line > 0 ? ":" + std::to_string(line) : "") + ": " + text),
        m_File(file),
        m_Line(line) {}

  const std::filesystem::path& GetFile() const { return m_File; }
  int GetLine() const { return m_Line; }

 private:
  std::filesystem::path m_File;
  int m_Line;
};

}  // namespace Sounds
