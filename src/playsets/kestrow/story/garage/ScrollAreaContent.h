#pragma once

#include "engine/scene/Lookup.h"

namespace Kestrow::Garage {

class VehicleController;

// Holds the vehicles of the row, at least one.
class ScrollAreaContent final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // From one vehicle to the next.
  float GetSpacing() const { return m_Spacing; }
  const Engine::AllInChildren<VehicleController>& GetVehicles() const { return m_Vehicles; }

 private:
  float m_Spacing = 4;
  Engine::AllInChildren<VehicleController> m_Vehicles{this};
};

}  // namespace Kestrow::Garage
