#include <chrono>
#include <cstdio>

#include "tools/contentbuilder/ContentBuilder.h"

// contentbuilder SOURCE TARGET RESULTS CODE...
//
// Builds what people edit in SOURCE into the archives in TARGET that the app loads, and those in
// TARGET-hosted that it downloads. RESULTS keeps what takes long to make, until the file or the CODE folders
// change. Problems are listed as "file:line: what is wrong", and the status is then 1.
int main(int count, char** arguments) {
  if (count < 4) {
    std::fprintf(stderr, "usage: contentbuilder SOURCE TARGET RESULTS CODE...\n");
    return 2;
  }
  using Clock = std::chrono::steady_clock;
  auto tellProgress = [last = Clock::now()](size_t ready, size_t all) mutable {
    if (Clock::now() - last < std::chrono::seconds(5)) return;
    last = Clock::now();
    std::fprintf(stderr, "%zu of %zu sounds are ready\n", ready, all);
  };
  std::vector<std::string> problems = Content::Build(
      {arguments[1], arguments[2], arguments[3], {arguments + 4, arguments + count}, tellProgress});
  for (const std::string& problem : problems) std::fprintf(stderr, "%s\n", problem.c_str());
  return problems.empty() ? 0 : 1;
}
