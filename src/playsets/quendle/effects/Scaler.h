#pragma once

#include "playsets/quendle/effects/PingPongEffect.h"
#include "playsets/quendle/views/Scalable.h"

namespace Quendle::Effects {

// Lets a Scalable swell and shrink.
class Scaler final : public PingPongEffect {
 public:
  static void Declare(Engine::ClassBuilder& c);

  void OnFrame() override;

 private:
  Engine::InChildren<Components::Scalable> m_Scalable{this};
  float m_MaxScale = 1;
};

}  // namespace Quendle::Effects
