#pragma once

#include <filesystem>
#include <functional>
#include <string>
#include <vector>

namespace Content {

struct BuildOptions {
  // What people edit.
  std::filesystem::path Source;
  // Where the archives go that the app loads. Those of hosted playsets go into the folder of the same name
  // with "-hosted" added, as the bundle host must serve them.
  std::filesystem::path Target;
  // Where results are kept for the next time.
  std::filesystem::path Results;
  // Folders with the code that turns pictures and sounds into assets: when it changes, they are made anew.
  std::vector<std::filesystem::path> Code;
  // Called after each file, by one thread at a time: so many of the sounds are ready. They take minutes when
  // all are new.
  std::function<void(size_t ready, size_t all)> OnProgress = nullptr;
};

// Builds everything. The answer lists what is wrong, each with file and line; then the target stays as it
// was.
std::vector<std::string> Build(const BuildOptions& options);

}  // namespace Content
