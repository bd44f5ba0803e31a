#include "playset/core/grabbing/TouchAreaGrabber.h"

#include "touch/TouchArea.h"

using namespace Engine;
using KippoTouch::Touch;

namespace KippoPlayset::Core {

void TouchAreaGrabber::Declare(ClassBuilder& c) {
  c.Field("Grabbable", &TouchAreaGrabber::m_Grabbable);
  c.Field("Mode", &TouchAreaGrabber::m_Mode);
}

void TouchAreaGrabber::Grab(const KippoTouch::TouchArea& area, Touch& touch) {
  if (!m_Grabbable) return;
  // An area that was off when its finger lifted has missed the release; that finger keeps nobody away.
  bool isHeld = m_Grabbable->IsGrabbed() && !m_Grabbable->GetTouch()->IsCancelledOrEnded();
  if (m_Mode == GrabberMode::LastTouch || !isHeld) m_Grabbable->Grab(area.GetCamera(), touch);
}

void TouchAreaGrabber::Release(Touch& touch) {
  if (m_Grabbable) m_Grabbable->Release(touch);
}

}  // namespace KippoPlayset::Core

ENGINE_CLASS(KippoPlayset::Core::TouchAreaGrabber)
