#pragma once

#include <cstddef>

// Stands between the engine and the graphics driver, by having its own functions of the same names (symbol
// interposition).
namespace Figures::Driver {

// From now on nothing is drawn or shown: what a frame still costs is the app's own.
void LeaveOut();
size_t GetLeftOutTriangles();

}  // namespace Figures::Driver
