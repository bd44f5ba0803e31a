#pragma once

#include "engine/core/Math.h"

struct SDL_Window;

namespace Engine {

// What places the windows of a desktop, and can let one fill the display. Full screen is only a wish to it.
// Of this, SDL tells too little where there is an X server.
namespace WindowManager {

// Only an X server may do without, as in a kiosk.
bool IsThere();
// Whether the window fills the display. Some desktops end that by themselves, as when a finger comes in from
// the upper edge.
bool IsFullScreen(SDL_Window* window);
// Where the window is on the desktop, from the top left. SDL looks for one that is in full screen on the
// displays that there were at the start.
Rect GetRect(SDL_Window* window);

}  // namespace WindowManager
}  // namespace Engine
