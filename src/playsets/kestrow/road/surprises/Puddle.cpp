/*
 * Decides when a puddle answers passing traffic, and adds a sound to its splash. The base class
 * asks AdmitCrossing about a body that is fast enough, and calls Splash if it agrees. A tap goes
 * straight to Splash, past the interval and the view check.
 */
#include "playsets/kestrow/road/surprises/Puddle.h"

#include "engine/core/Fields.h"
#include "engine/frame/Clock.h"
#include "playsets/kestrow/common/helpers/UtilityExtensions.h"
#include "playsets/kestrow/road/creatures/Passing.h"

using namespace Engine;

namespace Kestrow::Driving::Interactive {

bool Puddle::AdmitCrossing(const Collider& other) {
  constexpr float MinTriggerInterval = 0.25f;
  // The time is stored only for a crossing that is admitted, so refused ones do not prolong the
  // wait.
  if (Time::GetTime() <= m_LastTriggerTime + MinTriggerInterval) return false;
  if (!Utility::IsVisible(GetSceneObject()) && !Utility::IsVisible(other.GetSceneObject())) return false;
  m_LastTriggerTime = Time::GetTime();
  return true;
}

void Puddle::Splash(float x) {
  Splasher::Splash(x);
  if (m_Sound && !m_Sound->IsPlaying() && HasVehiclePassed(0.9f)) m_Sound->Play();
}

}  // namespace Kestrow::Driving::Interactive

ENGINE_CLASS(Kestrow::Driving::Interactive::Puddle)
