#pragma once

#include <cstdint>
#include <filesystem>
#include <stdexcept>
#include <string>

namespace Content {

// What is wrong with a file that somebody wrote: "content/scenes/title.yaml:12: what is wrong".
class ContentError : public std::runtime_error {
 public:
  ContentError(const std::string& file, int64_t line, const std::string& problem)
      : std::runtime_error(file + (line > 0 ? ":" + std::to_string(line) : "") + ": " + problem) {}
  // A message that names its file already.
  explicit ContentError(const std::string& message) : std::runtime_error(message) {}
};

// What an exception says about a file. Readers of pictures and sounds know the file by another name.
inline std::string Describe(const std::exception& exception, const std::filesystem::path& file,
                            const std::string& name) {
  std::string problem = exception.what(), otherName = file.string();
  if (dynamic_cast<const ContentError*>(&exception)) return problem;
  return name + (problem.starts_with(otherName) ? problem.substr(otherName.size()) : ": " + problem);
}

}  // namespace Content
