#include "engine/core/StackTrace.h"

#include <execinfo.h>

#include <cstdlib>
#include <memory>

#include "engine/core/TypeName.h"

namespace Engine {
namespace {

// "zimble(_ZN4Frog3HopEv+0x1f) [0x55d0]" -> "Frog::Hop()". A line without a name stays as it is.
std::string DescribeFrame(const std::string& line) {
  size_t open = line.rfind('('), plus = line.find('+', open);
  if (plus == std::string::npos || plus == open + 1) return line;
  std::string name = line.substr(open + 1, plus - open - 1);
  return name.starts_with("_Z") ? Demangle(name.c_str()) : name;
}

}  // namespace

[[gnu::noinline]] std::string GetStackTrace(int skipped) {
  void* frames[32];
  int count = backtrace(frames, 32);
  std::unique_ptr<char*, decltype(&std::free)> names(backtrace_symbols(frames, count), &std::free);
  std::string text;
  for (int i = 1 + skipped; names && i < count; ++i) text += DescribeFrame(names.get()[i]) + "\n";
  return text;
}

}  // namespace Engine
