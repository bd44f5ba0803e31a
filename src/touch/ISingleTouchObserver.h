#pragma once

#include "touch/Touch.h"

namespace KippoTouch {

// Is offered the touches one by one; see TouchDispatcher. A plain class that observes touches derives from
// Engine::Referable as well.
class ISingleTouchObserver {
 public:
  virtual ~ISingleTouchObserver() = default;
  // True takes the touch: its moves and its end then come here.
  virtual bool OnTouchBegan(Touch& touch) = 0;
  // Once a frame, also while the finger rests.
  virtual void OnTouchMoved(Touch& touch) = 0;
  virtual void OnTouchEnded(Touch& touch) = 0;
  virtual void OnTouchCancelled(Touch& touch) = 0;
};

}  // namespace KippoTouch
