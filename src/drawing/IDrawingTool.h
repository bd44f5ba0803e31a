#pragma once

#include "touch/Touch.h"

namespace KippoDrawing {

class DrawingSurface;

// Turns touches into marks on a surface. A DrawingController calls it.
class IDrawingTool {
 public:
  virtual ~IDrawingTool() = default;
  // Puts on the surface what the touches have done since the last call.
  virtual void OnRender(DrawingSurface& surface) = 0;
  virtual bool OnTouchBegan(DrawingSurface& surface, KippoTouch::Touch& touch) = 0;
  virtual void OnTouchMoved(DrawingSurface& surface, KippoTouch::Touch& touch) = 0;
  virtual void OnTouchEnded(DrawingSurface& surface, KippoTouch::Touch& touch) = 0;
  virtual void OnTouchCancelled(DrawingSurface& surface, KippoTouch::Touch& touch) = 0;
};

}  // namespace KippoDrawing
