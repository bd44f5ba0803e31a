#pragma once

namespace Engine {

class World;

// Hands on what happens to the window: fingers, mouse and the back key to the input, hiding and closing to
// the world. F11 switches full screen on and off.
class WindowEvents {
 public:
  WindowEvents();
  // Handles all that came since the last call, while so many frames fell due. While the world is paused it
  // waits for the next event.
  void Handle(World& world, int dueFrames);
};

}  // namespace Engine
