/*
 * Forwards five touch area events to callbacks. The handlers share Pass, which hands the area and
 * the touch on unchanged, and only while the component is enabled.
 */
#include "touch/TouchAreaObserver.h"

namespace KippoTouch {

void TouchAreaObserver::Pass(const Delegate& delegate, TouchArea& touchArea, Touch& touch) const {
  // Asked anew at each event: an observer switched off between down and up loses the up, and
  // nothing is made up for later.
  if (IsEnabled()) delegate(touchArea, touch);
}

void TouchAreaObserver::OnTouchCancelled(TouchArea& touchArea, Touch& touch) {
  Pass(m_TouchCancelledDelegate, touchArea, touch);
}
void TouchAreaObserver::OnTouchDown(TouchArea& touchArea, Touch& touch) {
  Pass(m_TouchDownDelegate, touchArea, touch);
}
void TouchAreaObserver::OnTouchEnter(TouchArea& touchArea, Touch& touch) {
  Pass(m_TouchEnterDelegate, touchArea, touch);
}
void TouchAreaObserver::OnTouchExit(TouchArea& touchArea, Touch& touch) {
  Pass(m_TouchExitDelegate, touchArea, touch);
}
void TouchAreaObserver::OnTouchUp(TouchArea& touchArea, Touch& touch) {
  Pass(m_TouchUpDelegate, touchArea, touch);
}

}  // namespace KippoTouch

ENGINE_CLASS(KippoTouch::TouchAreaObserver)
