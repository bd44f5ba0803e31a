#pragma once

#include <string>

namespace Engine {

// The calls that led to the caller, innermost first and one a line, without the first `skipped` of them.
std::string GetStackTrace(int skipped = 0);

}  // namespace Engine
