#pragma once

#include "engine/scene/Lookup.h"
#include "playset/characters/rigs/IDock.h"
#include "playset/core/motion/Moveable.h"

namespace KippoPlayset::Spots::Vehicles {

// Keeps the Moveable of its object on a point of a dock, as a lid lies on a chimney: when the dock drops, it
// hangs above for a moment and falls after it. The point is taken on enabling.
class VehiclePipeSocketAnchor final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);
  // At each update of the dock in which it rests on its point.
  Engine::Event<VehiclePipeSocketAnchor&> OnDidApplyAnchor;
  Core::Moveable& GetMoveable() const { return *m_Moveable; }
  void OnEnable() override;

 private:
  void ApplyAnchor();

  Engine::Ref<Rigs::IDock> m_Dock;
  // Units per step, gained in each step.
  float m_Gravity = 0.01f;
  Engine::OnSelf<Core::Moveable> m_Moveable{this};
  // In the dock's space.
  Engine::Vector2 m_AnchorPoint;
};

}  // namespace KippoPlayset::Spots::Vehicles
