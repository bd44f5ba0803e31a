#pragma once

#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"

namespace KippoUI {

class CanvasExtentions {
 public:
  // Where a rectangle of the canvas lies on the screen, in pixels from the top left.
  static Engine::Rect GetScreenRect(const Engine::Canvas& canvas, const Engine::RectTransform& rectangle);
};

}  // namespace KippoUI
