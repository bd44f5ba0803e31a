#pragma once

#include "touch/TouchArea.h"
#include "touch/TouchAreaObserver.h"

namespace Kestrow::PitStop::Fuel {

// Gives the object a touch area under the main camera, which tells of fingers that go down.
KippoTouch::TouchArea& AddTouchDownArea(Engine::SceneObject& object, int priority,
                                        KippoTouch::TouchAreaObserver::Delegate onTouchDown);

}  // namespace Kestrow::PitStop::Fuel
