#include "engine/threads/CurrentException.h"

#include <cxxabi.h>

#include <algorithm>
#include <charconv>
#include <exception>
#include <typeinfo>

namespace Engine {
namespace {

// In a mangled name each word follows its length: "N6Engine10UsageErrorE". Demangling would allocate.
std::string_view GetLastWord(std::string_view mangled) {
  std::string_view word = mangled;
  // The arguments of a template begin with "I".
  while (!mangled.empty() && mangled.front() != 'I') {
    size_t length = 0;
    const char* start = std::from_chars(mangled.begin(), mangled.end(), length).ptr;
    if (length > 0) word = mangled.substr(start - mangled.begin(), length);
    mangled.remove_prefix(length > 0 ? word.end() - mangled.begin() : 1);
  }
  return word;
}

}  // namespace

CurrentException CurrentException::Describe() {
  const std::type_info* type = abi::__cxa_current_exception_type();
  if (!type) return {};
  try {
    throw;
  } catch (const std::exception& exception) {
    return {GetLastWord(type->name()), exception.what()};
  } catch (...) {
    return {GetLastWord(type->name()), "unknown exception"};
  }
}

}  // namespace Engine
