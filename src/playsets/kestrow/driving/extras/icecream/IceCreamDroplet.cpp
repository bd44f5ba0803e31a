/*
 * Animates one droplet, which keeps its size while it rises and withers once it falls. OnEnable
 * draws the size and the wobble; the velocity and the colour come from whoever spawns it.
 */
#include "playsets/kestrow/driving/extras/icecream/IceCreamDroplet.h"

#include <cmath>

#include "engine/core/Fields.h"
#include "engine/core/Random.h"
#include "engine/frame/Clock.h"

using namespace Engine;

namespace Kestrow::Driving::IceCreamTruck {
namespace {

constexpr float Gravity = 0.002f, BaseScaleResponse = 0.1f, SquishAmplitude = 0.3f, SquishPeriod = 0.2f;

}  // namespace

void IceCreamDroplet::Declare(ClassBuilder& c) {
  c.Field("MinStartingScale", &IceCreamDroplet::m_MinStartingScale);
  c.Field("MaxStartingScale", &IceCreamDroplet::m_MaxStartingScale);
}

void IceCreamDroplet::SetColor(Color color) { GetRenderer().GetOverrides().SetColor("Color", color); }

void IceCreamDroplet::OnEnable() {
  const float scale = Random::Range(m_MinStartingScale, m_MaxStartingScale);
  // Start and target are equal, so the scale holds until Wither sets the target to 0.
  Init(scale, scale);
  m_SquishPhase = Random::Range(0.0f, SquishPeriod);
}

void IceCreamDroplet::OnFrame() {
  // With a friction of 1 no speed is lost but to gravity: a droplet sent up at 0.02 units a frame
  // turns after about 10 frames.
  UpdatePosition(-Gravity, 1);
  if (GetVelocity().Y < 0) Wither();
  const float turns = (m_SquishPhase + Time::GetTime()) / SquishPeriod;
  UpdateScale(BaseScaleResponse, 1 + SquishAmplitude * std::sin(2 * Pi * turns));
  // CheckExpired also removes what is not visible, so a droplet that rises out of view is kept
  // until it falls.
  if (IsWithering()) CheckExpired();
}

}  // namespace Kestrow::Driving::IceCreamTruck

ENGINE_CLASS(Kestrow::Driving::IceCreamTruck::IceCreamDroplet)
ENGINE_CLASS(Kestrow::Driving::IceCreamTruck::IceCreamDropletPool)
