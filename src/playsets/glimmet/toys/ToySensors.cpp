/*
 * Sows where a finger tapped, if no other sensor covers that spot. SowAtTap outlasts the touch and
 * judges it once it is up, and IsFree then asks the other sensors about the point of the hit.
 */
#include "playsets/glimmet/toys/ToySensors.h"

#include "playsets/glimmet/fireworks/FireworksTouchSensor.h"

using namespace Engine;

namespace Glimmet::Toys {

bool SowingSensor::IsFree(Vector2 point) const {
  const bool isDay = m_Time->GetTimeState() == KippoPlayset::Time::TimeState::Day;
  for (const TouchSensor* other : FindComponents<TouchSensor>()) {
    // By day a fireworks sensor does not block a tap; at other times it counts like the rest.
    const bool isIdle = isDay && dynamic_cast<const Spots::Fireworks::FireworksTouchSensor*>(other);
    if (other != this && !isIdle && other->Contains(point)) return false;
  }
  return true;
}

FrameTask SowingSensor::SowAtTap(KippoTouch::TouchRef touch, Vector2 point) {
  while (touch.IsDown()) co_await NextFrame();
  // The touch may be gone after the wait, so that is tested first.
  if (touch && touch->IsEnded() && touch->IsTap() && !touch->HasEverBeenBound() && IsFree(point))
    m_Sower->Sow(point);
}

}  // namespace Glimmet::Toys

ENGINE_CLASS(Glimmet::Toys::SowingSensor)
