#pragma once

#include "playset/core/motion/Moveable.h"

namespace KippoPlayset::Panning {

// The friction that ends a pan's glide.
class PanDamper final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // The share of the velocity that goes in each step.
  float GetDamping() const { return Engine::Clamp01(m_Damping); }
  void ApplyDamping(Core::Moveable& moveable) const {
    moveable.SetVelocity(moveable.GetVelocity() * (1 - GetDamping()));
  }

 private:
  float m_Damping = 0.1f;
};

}  // namespace KippoPlayset::Panning
