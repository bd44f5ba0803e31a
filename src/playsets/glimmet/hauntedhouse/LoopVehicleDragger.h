#pragma once

#include "playset/scene/vehicles/VehicleDragger.h"

namespace Glimmet::Spots::HauntedHouse {

// The dragger of a LoopVehicleMover on its object. When that loops, it takes it out of the finger.
class LoopVehicleDragger final : public KippoPlayset::Spots::Vehicles::VehicleDraggerBase {
 public:
  void OnEnable() override;

 private:
  void OnLoop() { LetGo(); }
};

}  // namespace Glimmet::Spots::HauntedHouse
