#pragma once

#include <stdexcept>
#include <string>

namespace Content {

// What is wrong with a file that somebody wrote: "content/scenes/title.yaml:12: what is wrong".
class ContentError : public std::runtime_error {
 public:
  ContentError(const std::string& file, int line, const std::string& problem)
      : std::runtime_error(file + (line > 0 ? ":" + std::to_string(line) : "") + ": " + problem) {}
};

}  // namespace Content
