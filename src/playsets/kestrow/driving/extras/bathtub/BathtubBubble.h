#pragma once

#include "playsets/kestrow/driving/extras/PooledParticle.h"

namespace Kestrow::Driving::Bathtub {

// A soap bubble: it swells, wobbles upwards and shrinks away, each a little differently.
class BathtubBubble final : public PooledParticle {
 public:
  void OnEnable() override;
  void OnFrame() override;

 private:
  // All in frames.
  int m_FrameCount = 0, m_Lifetime = 0, m_SquishPeriod = 1, m_SquishPhase = 0;
  float m_Lift = 0;
};

class BathtubBubblePool final : public ChildPool {};

}  // namespace Kestrow::Driving::Bathtub
