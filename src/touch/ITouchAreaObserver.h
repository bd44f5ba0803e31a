#pragma once

#include "touch/Touch.h"

namespace KippoTouch {

class TouchArea;

// A component that is told what happens to the touch areas on its own object.
class ITouchAreaObserver {
 public:
  virtual ~ITouchAreaObserver() = default;
  virtual void OnTouchCancelled(TouchArea& touchArea, Touch& touch) = 0;
  // A touch began in the area, which holds it from now on.
  virtual void OnTouchDown(TouchArea& touchArea, Touch& touch) = 0;
  // A touch that began elsewhere, and that nobody holds, came into the area, which holds it from now on.
  virtual void OnTouchEnter(TouchArea& touchArea, Touch& touch) = 0;
  // The finger has left the area, which goes on holding the touch.
  virtual void OnTouchExit(TouchArea& touchArea, Touch& touch) = 0;
  // The touch ended, inside the area or outside.
  virtual void OnTouchUp(TouchArea& touchArea, Touch& touch) = 0;
};

}  // namespace KippoTouch
