#pragma once

#include "engine/scene/Lookup.h"
#include "playset/core/motion/Moveable.h"

namespace Vimmel::Vehicles {

// Keeps its object on the ground while the aircraft above it flies, and shrinks it with the height.
class AircraftShadow final : public Engine::Component {
 public:
  void OnEnable() override;

 private:
  void OnDidMove();

  Engine::InParents<KippoPlayset::Core::Moveable> m_Aircraft{this};
  // In the space of the aircraft's parent.
  float m_Ground = 0;
};

}  // namespace Vimmel::Vehicles
