#pragma once

#include <string_view>

namespace Figures {

// Measures the app, and the playsets' scenes that have that text in their path. False when a figure misses
// its limit or cannot be measured.
bool PrintTable(std::string_view filter);

}  // namespace Figures
