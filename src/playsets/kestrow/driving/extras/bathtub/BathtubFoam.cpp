/*
 * Swings the angle and the height of an object on two sine waves of the clock, about the local
 * position saved in OnStart.
 */
#include "playsets/kestrow/driving/extras/bathtub/BathtubFoam.h"

#include <cmath>

#include "engine/core/Fields.h"
#include "engine/frame/Clock.h"
#include "engine/scene/Transform.h"

using namespace Engine;

namespace Kestrow::Driving::Bathtub {

void BathtubFoam::OnStart() { m_Anchor = GetTransform().GetLocalPosition(); }

void BathtubFoam::OnFrame() {
  // In seconds. As the periods differ, the whole movement repeats only every 10 s.
  constexpr float RockPeriod = 2.5f, BobPeriod = 2;
  const float phase = 2 * Pi * Time::GetTime();
  GetTransform().SetLocalAngle(std::sin(phase / RockPeriod));
  GetTransform().SetLocalPosition(m_Anchor + Vector3(0, 0.01f * std::sin(phase / BobPeriod), 0));
}

}  // namespace Kestrow::Driving::Bathtub

ENGINE_CLASS(Kestrow::Driving::Bathtub::BathtubFoam)
