#pragma once

#include "engine/scene/Lookup.h"
#include "playsets/kestrow/common/core/IStory.h"
#include "playsets/kestrow/common/multiplexers/VehicleMultiplexer.h"

namespace Kestrow::PitStop::Fuel {

// Of the IFuelTypes below it, shows the last that fits the fuel of the story's vehicle, and hides all others.
// So never put one of these above another.
class FuelTypeMultiplexer : public Engine::Component {
 public:
  void SetFuelType(FuelType type);
  void OnEnable() override;

 private:
  void OnVehicleDidChange(Core::IStory& story);

  Engine::InScenes<VehicleMultiplexer> m_Vehicles{this};
};

// The one above the nozzles.
class FuelNozzleMultiplexer final : public FuelTypeMultiplexer {};

}  // namespace Kestrow::PitStop::Fuel
