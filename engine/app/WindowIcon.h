#pragma once

#include <string_view>

namespace Engine {

// Draws the built-in mesh of that name and makes it the icon of the open window.
void ShowWindowIcon(std::string_view name);

}  // namespace Engine
