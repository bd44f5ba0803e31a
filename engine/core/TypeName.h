#pragma once

#include <string>
#include <typeinfo>

namespace Engine {

// "KippoTouch::TouchArea" for a compiler's type name; the text itself when it is none.
std::string Demangle(const char* name);

// The full name of a class as scene files and logs write it: "KippoTouch.TouchArea".
std::string FullTypeName(const std::type_info& type);
std::string FullTypeName(const char* compilersName);

}  // namespace Engine
