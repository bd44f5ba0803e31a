#pragma once

#include "engine/scene/Lookup.h"
#include "playset/core/bounds/PanBounds.h"
#include "playset/core/grabbing/Grabbable.h"
#include "playset/core/motion/Moveable.h"

namespace KippoPlayset::Panning {

// The spring that brings a pan back from beyond an end, and brakes it before the bleed limit.
class PanLimiter final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  void ApplyLimiter();

 private:
  Engine::OnSelf<PanBounds> m_Bounds{this};
  Engine::InChildren<Core::Moveable> m_Moveable{this};
  // If set, the spring rests while this is held.
  Engine::Ref<Core::Grabbable> m_Grabbable;
  float m_SpringStiffness = 0.03f;
  // The share of the velocity that goes in each step of the way back.
  float m_SpringDamping = 0.2f;
  // The share of the room up to the bleed limit that one step outwards may take.
  float m_BleedStepLimit = 0.2f;
};

}  // namespace KippoPlayset::Panning
