/*
 * Makes compiler type names readable: the C++ ABI demangles them, and full names get dots instead
 * of colons.
 */
#include "engine/core/TypeName.h"

#include <cxxabi.h>

#include <cstdlib>
#include <memory>

namespace Engine {

std::string Demangle(const char* name) {
  int status = 0;
  // The demangler allocates with malloc, so free must release the text.
  std::unique_ptr<char, decltype(&std::free)> text(abi::__cxa_demangle(name, nullptr, nullptr, &status),
                                                   &std::free);
  return status == 0 && text ? text.get() : name;
}

std::string FullTypeName(const std::type_info& type) { return FullTypeName(type.name()); }

std::string FullTypeName(const char* compilersName) {
  std::string name;
  // For "A::B" the first colon adds a dot and the second, finding it there, nothing.
  for (char c : Demangle(compilersName))
    if (c != ':')
      name += c;
    else if (!name.ends_with('.'))
      name += '.';
  return name;
}

}  // namespace Engine
