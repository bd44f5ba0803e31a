#pragma once

#include "playsets/kestrow/driving/extras/PooledParticle.h"

namespace Kestrow::Driving::IceCreamTruck {

// A drop of a splash: it hops, wobbles, and shrinks away from the top of its hop.
class IceCreamDroplet final : public PooledParticle {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void SetColor(Engine::Color color);

  void OnEnable() override;
  void OnFrame() override;

 private:
  float m_MinStartingScale = 0.4f, m_MaxStartingScale = 0.6f;
  // In seconds.
  float m_SquishPhase = 0;
};

class IceCreamDropletPool final : public ChildPool {};

}  // namespace Kestrow::Driving::IceCreamTruck
