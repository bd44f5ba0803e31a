#pragma once

#include "engine/core/Math.h"

namespace Engine {

// The one pointer of the developer's GUI: the first finger that goes down, or the mouse. Positions are pixels
// from the top left.
struct GuiPointer {
  // Takes the input of this frame.
  void Follow();

  Vector2 Position, Start, Step;
  bool IsDown = false;
  // In this frame. A finger that the system takes away is not released.
  bool IsPressed = false, IsReleased = false;
  // It has been further from its start than a tap may go.
  bool IsDragging = false;

 private:
  static constexpr int Mouse = -1;
  int m_Finger = Mouse;
};

}  // namespace Engine
