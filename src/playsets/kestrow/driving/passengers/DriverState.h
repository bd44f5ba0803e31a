/*
 * Names the states of the driver and gives each a text form for code that looks enumerators up by
 * name. The order of the values carries meaning, because IsStanding is a range test on them.
 */
#pragma once

#include "engine/core/Fields.h"

namespace Kestrow::Driving {

// StandDrag to StandTimeout have to stay adjacent, as IsStanding accepts 1 to 4.
enum class DriverState {
  Unknown = 0,
  StandDrag = 1,
  StandDrop = 2,
  StandIdle = 3,
  // Waves, or looks at the watch.
  StandTimeout = 4,
  VehicleAccel = 5,
  VehicleDecel = 6,
  // Dizzy after a hard landing.
  VehicleCrash = 7,
  // On the way into the seat.
  VehicleDrop = 8,
  VehicleIdle = 9,
  VehicleJump = 10,
  // Passes the time.
  VehicleTimeout = 11,
  VehicleWarpSpeed = 12,
  VehicleCupcake = 13,
  ArrivalExitVehicle = 14,
  ArrivalGreeting = 15
};

// Unknown at 0 is not standing, nor are the riding and arrival states from 5 upwards.
constexpr bool IsStanding(DriverState state) {
  return state >= DriverState::StandDrag && state <= DriverState::StandTimeout;
}

}  // namespace Kestrow::Driving

// A new state needs a pair here as well; the compiler does not compare the two lists.
template <>
struct Engine::EnumNames<Kestrow::Driving::DriverState> {
  using E = Kestrow::Driving::DriverState;
  static constexpr std::pair<std::string_view, E> Values[] = {
      {"Unknown", E::Unknown},
      {"StandDrag", E::StandDrag},
      {"StandDrop", E::StandDrop},
      {"StandIdle", E::StandIdle},
      {"StandTimeout", E::StandTimeout},
      {"VehicleAccel", E::VehicleAccel},
      {"VehicleDecel", E::VehicleDecel},
      {"VehicleCrash", E::VehicleCrash},
      {"VehicleDrop", E::VehicleDrop},
      {"VehicleIdle", E::VehicleIdle},
      {"VehicleJump", E::VehicleJump},
      {"VehicleTimeout", E::VehicleTimeout},
      {"VehicleWarpSpeed", E::VehicleWarpSpeed},
      {"VehicleCupcake", E::VehicleCupcake},
      {"ArrivalExitVehicle", E::ArrivalExitVehicle},
      {"ArrivalGreeting", E::ArrivalGreeting},
  };
};
