#pragma once

#include <cstddef>

// Stands between the engine and the graphics driver, by having its own functions of the same names (symbol
// interposition).
namespace Figures::Driver {

// While it is left out nothing is drawn or shown: what a frame still costs is the app's own.
void LeaveOut(bool isLeftOut);
size_t GetLeftOutTriangles();

}  // namespace Figures::Driver
