#include "playsets/glimmet/toys/ToySensors.h"

#include "playset/scene/time/TimeStateManager.h"

using namespace Engine;

namespace Glimmet::Toys {

FrameTask SowingSensor::SowAtTap(KippoTouch::TouchRef touch, Vector2 point) {
  using namespace KippoPlayset::Time;
  // Those behind have yet to be asked.
  do {
    co_await NextFrame();
  } while (touch.IsDown());
  const bool isNight = TimeStateManager::GetInstance()->GetTimeState() == TimeState::Night;
  if (touch && touch->IsEnded() && touch->IsTap() && !touch->HasEverBeenBound() && !(isNight && point.Y > 0))
    m_Sower->Sow(point);
}

}  // namespace Glimmet::Toys

ENGINE_CLASS(Glimmet::Toys::FriendSensor)
ENGINE_CLASS(Glimmet::Toys::SowingSensor)
