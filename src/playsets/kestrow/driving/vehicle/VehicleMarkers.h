#pragma once

#include "engine/scene/Component.h"

// Components without data, by which the parts of a vehicle are found.
namespace Kestrow::Driving {

// On the body between a wheel and the vehicle.
class VehicleAxle final : public Engine::Component {};
// Its object's mesh outlines the vehicle, for the dirt in the car wash.
class VehicleMask final : public Engine::Component {};
// Where the driver's origin rides, 0.3 above the seat.
class DriverAnchor final : public Engine::Component {};
// Where the suitcase disappears.
class SuitcaseAnchor final : public Engine::Component {};

// What the camera follows. It moves itself to the middle of the vehicle's bottom edge.
class CameraAnchor final : public Engine::Component {
 public:
  void OnStart() override;
};

}  // namespace Kestrow::Driving
