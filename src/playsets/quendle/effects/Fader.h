#pragma once

#include "playsets/quendle/effects/PingPongEffect.h"
#include "playsets/quendle/views/Fadable.h"

namespace Quendle::Effects {

// Lets a Fadable come and go.
class Fader final : public PingPongEffect {
 public:
  static void Declare(Engine::ClassBuilder& c);

  void OnFrame() override;

 private:
  Engine::InChildren<Components::Fadable> m_Fadable{this};
};

}  // namespace Quendle::Effects
