/*
 * Puts a new touch area and its observer on an object in one call, and hands back the area for
 * further settings. The camera is the one that is main at the time of the call.
 */
#include "playsets/kestrow/pitstop/fuel/TouchDownArea.h"

#include "engine/drawing/Camera.h"
#include "engine/scene/SceneObject.h"

using namespace KippoTouch;

namespace Kestrow::PitStop::Fuel {

TouchArea& AddTouchDownArea(Engine::SceneObject& object, int priority,
                            TouchAreaObserver::Delegate onTouchDown) {
  auto& area = object.AddComponent<TouchArea>();
  area.SetCamera(Engine::Camera::GetMain());
  area.SetPriority(priority);
  area.SetUseUnboundTouches(true);
  object.AddComponent<TouchAreaObserver>().SetTouchDownDelegate(std::move(onTouchDown));
  return area;
}

}  // namespace Kestrow::PitStop::Fuel

