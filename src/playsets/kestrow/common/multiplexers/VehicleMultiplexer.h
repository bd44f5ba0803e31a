#pragma once

#include "playsets/kestrow/common/core/StoryTypes.h"
#include "playsets/kestrow/common/multiplexers/Multiplexer.h"

namespace Kestrow {

// Shows one of the vehicles below it. Its scene's controller says which, in OnVehicleDidChange.
class VehicleMultiplexer final : public Multiplexer<IVehicle, VehicleType, &IVehicle::GetType> {
 public:
  VehicleType GetType() { return GetValue(); }
  // Null when none is shown.
  IVehicle* GetVehicle();
};

}  // namespace Kestrow
