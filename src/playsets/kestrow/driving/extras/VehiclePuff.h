#pragma once

#include "playsets/kestrow/driving/extras/PooledParticle.h"

namespace Kestrow::Driving {

// A puff of exhaust: it rises, spins, grows, and shrinks away after a hundred frames.
class VehiclePuff final : public PooledParticle {
 public:
  void OnEnable() override;
  void OnFrame() override;

 private:
  int m_FrameCount = 0;
};

class VehiclePuffPool final : public ChildPool {};

}  // namespace Kestrow::Driving
