#include "playsets/kestrow/road/creatures/Touchable.h"

#include "engine/drawing/Camera.h"
#include "touch/CameraUtils.h"
#include "touch/TouchAreaObserver.h"

using namespace Engine;
using namespace KippoTouch;

namespace Kestrow::Driving::Interactive {

TouchArea& Touchable::GetTouchArea() {
  // Before the vehicle and its motor.
  constexpr int Priority = 10;
  if (m_TouchArea) return *m_TouchArea;
  TouchArea& area = GetSceneObject().GetOrAddComponent<TouchArea>();
  // A template that is copied at run time leaves the camera out, and so gets all this as well.
  if (!area.GetCamera()) {
    area.SetCamera(Camera::GetMain());
    area.SetPriority(Priority);
    area.SetPassTouchesThrough(!SwallowsTouches());
  }
  GetSceneObject().GetOrAddComponent<TouchAreaObserver>().SetTouchDownDelegate(
      TouchAreaObserver::Delegate::Method<&Touchable::PassTouchDown>(*this));
  m_TouchArea = &area;
  return area;
}

void Touchable::PassTouchDown(TouchArea& area, Touch& touch) {
  m_TouchPoint = CameraUtils::TouchToWorldPoint(touch, GetTransform(), *area.GetCamera()).XY();
  OnTouchDown();
}

}  // namespace Kestrow::Driving::Interactive
