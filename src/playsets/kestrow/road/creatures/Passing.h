#pragma once

#include <optional>

#include "engine/scene/Transform.h"
#include "playsets/kestrow/driving/vehicle/VehicleController.h"

namespace Kestrow::Driving::Interactive {

// From an object to the origin of the vehicle, in the plane. None without a vehicle.
inline std::optional<Engine::Vector2> GetWayToVehicle(const Engine::Transform& from) {
  const VehicleController* vehicle = VehicleController::GetCurrent();
  if (!vehicle) return std::nullopt;
  return vehicle->GetPosition() - from.GetPosition().XY();
}

// Whether the vehicle is above or below the object, however far.
inline bool IsVehiclePassing(const Engine::Transform& object) {
  std::optional<Engine::Vector2> way = GetWayToVehicle(object);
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
