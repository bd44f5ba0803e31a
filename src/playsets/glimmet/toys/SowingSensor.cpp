#include "playsets/glimmet/toys/SowingSensor.h"

#include "playsets/glimmet/fireworks/FireworksTouchSensor.h"

using namespace Engine;

namespace Glimmet::Toys {

void SowingSensor::Declare(ClassBuilder& c) {
  TouchSensor::Declare(c);
  c.Field("TimeState", &SowingSensor::m_TimeState);
}

bool SowingSensor::Contains(Vector2 point) const {
  const auto* manager = KippoPlayset::Time::TimeStateManager::GetInstance();
  return (!m_TimeState || (manager && manager->GetTimeState() == *m_TimeState)) &&
         TouchSensor::Contains(point);
}

bool SowingSensor::IsFree(Vector2 point) const {
  return std::ranges::none_of(FindComponents<TouchSensor>(), [&](const TouchSensor* other) {
    // The fireworks answer only where a rocket flies.
    return other != this && !dynamic_cast<const Spots::Fireworks::FireworksTouchSensor*>(other) &&
           other->Contains(point);
  });
}

FrameTask SowingSensor::SowAtTap(KippoTouch::TouchRef touch, Vector2 point) {
  // Whoever wants the touch holds it by then. Later the pan may claim it, as soon as the finger slides a
  // little.
  co_await EndOfFrame();
  if (!touch || touch->HasEverBeenBound()) co_return;
  while (touch.IsDown()) co_await NextFrame();
  if (touch->IsEnded() && touch->IsTap() && IsFree(point)) m_Sower->Sow(point);
}

}  // namespace Glimmet::Toys

ENGINE_CLASS(Glimmet::Toys::SowingSensor)
