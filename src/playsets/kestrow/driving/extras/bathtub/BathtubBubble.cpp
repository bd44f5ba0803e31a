/*
 * Animates one soap bubble from a scale of 0 to a random size and back. OnEnable draws its
 * lifetime, wobble, size and lift anew whenever the pool switches it on, and OnFrame steps it with
 * the helpers of its base class.
 */
#include "playsets/kestrow/driving/extras/bathtub/BathtubBubble.h"

#include <cmath>

#include "engine/core/Fields.h"
#include "engine/core/Random.h"

using namespace Engine;

namespace Kestrow::Driving::Bathtub {

void BathtubBubble::OnEnable() {
  m_FrameCount = 0;
  m_Lifetime = Random::Range(80, 100);
  m_SquishPeriod = Random::Range(35, 40);
  // Starting at a random point of the period keeps bubbles from wobbling in step.
  m_SquishPhase = Random::Range(0, m_SquishPeriod);
  Init(0, Random::Range(0.5f, 1.25f));
  m_Lift = Random::Range(0.0003f, 0.0012f);
}

void BathtubBubble::OnFrame() {
  constexpr float Friction = 0.88f, BaseScaleResponse = 0.1f, SquishAmplitude = 0.1f;
  if (++m_FrameCount >= m_Lifetime) Wither();
  UpdatePosition(m_Lift, Friction);
  // With a period of 36 and a phase of 4, frame 5 is at 9 / 36, a quarter turn, where the squish
  // factor peaks at 1.1.
  const float turns = static_cast<float>(m_FrameCount + m_SquishPhase) / static_cast<float>(m_SquishPeriod);
  UpdateScale(BaseScaleResponse, 1 + SquishAmplitude * std::sin(2 * Pi * turns));
  // It starts at a scale of 0, where no camera can have seen it.
  if (m_FrameCount > 1) CheckExpired();
}

}  // namespace Kestrow::Driving::Bathtub

ENGINE_CLASS(Kestrow::Driving::Bathtub::BathtubBubble)
ENGINE_CLASS(Kestrow::Driving::Bathtub::BathtubBubblePool)
