/*
 * Calls GetValue for its mending alone, before it answers the active vehicle.
 */
#include "playsets/kestrow/common/multiplexers/VehicleMultiplexer.h"

namespace Kestrow {

IVehicle* VehicleMultiplexer::GetVehicle() {
  GetValue();
  return GetActive();
}

}  // namespace Kestrow

ENGINE_CLASS(Kestrow::VehicleMultiplexer)
