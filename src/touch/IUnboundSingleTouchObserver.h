#pragma once

#include "touch/ISingleTouchObserver.h"

namespace KippoTouch {

// Is also offered, once a frame, the touches that no observer has ever held.
class IUnboundSingleTouchObserver : public virtual ISingleTouchObserver {
 public:
  // True takes the touch, in the middle of its way too.
  virtual bool OnUnboundTouchBegan(Touch& touch) = 0;
  virtual bool OnUnboundTouchMoved(Touch& touch) = 0;
  // True: nobody else needs to know.
  virtual bool OnUnboundTouchEnded(Touch& touch) = 0;
  virtual bool OnUnboundTouchCancelled(Touch& touch) = 0;
};

}  // namespace KippoTouch
