#pragma once

#include "playsets/vimmel/aircraft/AircraftDragger.h"

namespace Vimmel::Vehicles {

// Tugs an aircraft's body towards the finger while its wheels stay on the ground.
class AircraftSuspensionDragger final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  Engine::Vector2 CalculateDragForce(const AircraftDragger& dragger, bool isFloored) const {
    return isFloored ? m_Strength * dragger.GetLag() : Engine::Vector2();
  }

 private:
  float m_Strength = 0;
};

}  // namespace Vimmel::Vehicles
