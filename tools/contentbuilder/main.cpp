#include <cstdio>
#include <string>
#include <vector>

#include "tools/contentbuilder/ContentBuilder.h"

// contentbuilder SOURCE TARGET
//
// Builds what people edit in SOURCE into the archives in TARGET that the app loads. Problems are listed as
// "file:line: what is wrong", and the status is then 1.
int main(int count, char** arguments) {
  if (count != 3) {
    std::fprintf(stderr, "usage: contentbuilder SOURCE TARGET\n");
    return 2;
  }
  std::vector<std::string> problems = Content::Build({arguments[1], arguments[2]});
  for (const std::string& problem : problems) std::fprintf(stderr, "%s\n", problem.c_str());
  return problems.empty() ? 0 : 1;
}
