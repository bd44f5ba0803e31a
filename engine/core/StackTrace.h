#pragma once

#include <exception>
#include <string>

namespace Engine {

// A stack trace: the calls that led to the caller, innermost first and one a line, without the first
// `skipped` of them. Each has the file and line, as far as there is debug information. Thread-safe. The first
// one of a run takes some 50 ms to read that.
std::string GetStackTrace(int skipped = 0);

// The calls that led to where the exception was thrown, also when it is handled far from there, or on another
// thread. For one that was never thrown, those that led to the caller.
std::string GetStackTrace(const std::exception& exception);

}  // namespace Engine
