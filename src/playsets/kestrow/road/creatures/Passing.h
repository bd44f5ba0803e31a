#pragma once

#include <optional>

#include "engine/scene/Transform.h"
#include "playsets/kestrow/driving/vehicle/VehicleController.h"

namespace Kestrow::Driving::Interactive {

// From an object to the origin of the vehicle, in the plane; with a lead time, to where that will be along x
// in so many seconds. None without a vehicle.
inline std::optional<Engine::Vector2> GetWayToVehicle(const Engine::Transform& from, float leadTime = 0) {
  const VehicleController* vehicle = VehicleController::GetCurrent();
  if (!vehicle) return std::nullopt;
  Engine::Vector2 lead(vehicle->GetSpeed() * leadTime, 0);
  return vehicle->GetPosition() + lead - from.GetPosition().XY();
}

// Whether the vehicle is above or below the object, however far.
inline bool IsVehiclePassing(const Engine::Transform& object, float leadTime = 0) {
  std::optional<Engine::Vector2> way = GetWayToVehicle(object, leadTime);
  return way && std::abs(way->X) < 0.5f;
}

// Whether there is a vehicle to the right of x. Things that settle when the road is built keep quiet until
// the drive has begun.
inline bool HasVehiclePassed(float x) {
  const VehicleController* vehicle = VehicleController::GetCurrent();
  return vehicle && vehicle->GetPosition().X > x;
}

// 1, or -1 for an object that is turned round.
inline float GetFacing(const Engine::Transform& object) { return Engine::Sign(object.GetRight().X); }

}  // namespace Kestrow::Driving::Interactive
