/*
 * Defines the values that a story is made of and a table of names for each enumeration.
 * GetValueName goes through a table from value to name, and the plays go from word to value. The
 * interfaces let an object be asked for its value without its class being known. A new value needs
 * both its enumerator and its row in the table.
 */
#pragma once

#include <string_view>

#include "engine/core/Fields.h"

// What a story is made of, and the interfaces by which an object says which value it stands for. Unknown
// means that nothing is chosen yet.
namespace Kestrow {

// Who is visited: Bramble the bear, Wimsy the rabbit, Tolly the elephant.
enum class CharacterType { Unknown = 0, Bramble = 1, Wimsy = 2, Tolly = 3 };

// Where they are. Fennow is the wood.
enum class LocationType { Unknown = 0, Beach = 1, Fennow = 2, City = 3, Egypt = 4, Japan = 5, Jungle = 6 };

// The numbers are written out, so a value can be added anywhere without shifting the others.
enum class VehicleType {
  Unknown = 0,
  Bathtub = 1,
  IceCreamTruck = 2,
  Jeep = 3,
  MonsterTruck = 4,
  PickleCar = 5,
  Pinto = 6,
  RaceCar = 7,
  Roadster = 8,
  SneakerCar = 9,
  Tractor = 10,
  Train = 11,
  VwCar = 12,
  FireTruck = 13,
  HotdogCar = 14,
  SchoolBus = 15,
  CamperVan = 16,
  Chicken = 17,
  Ambulance = 18,
  TukTuk = 19,
  DinosaurCar = 20,
};

// There is no Unknown here: zero is Gas, so a zeroed field means Gas.
enum class FuelType { Gas = 0, Electric = 1 };

// The answer can be Unknown, so callers have to allow for it.
class ICharacter {
 public:
  virtual ~ICharacter() = default;
  virtual CharacterType GetCharacterType() const = 0;
};

class ILocation {
 public:
  virtual ~ILocation() = default;
  virtual LocationType GetLocationType() const = 0;
};

// A vehicle tells its fuel too, but that does not make it an IFuelType: a cast to that interface
// works only if its class derives from both.
class IVehicle {
 public:
  virtual ~IVehicle() = default;
  virtual VehicleType GetType() const = 0;
  virtual FuelType GetFuelType() const = 0;
};

// For asking about the fuel alone. A class that is also an IVehicle needs just one GetFuelType,
// which overrides both.
class IFuelType {
 public:
  virtual ~IFuelType() = default;
  virtual FuelType GetFuelType() const = 0;
};

// The name of a value of any enumeration that has EnumNames. Objects and animations are called by it.
template <class E>
constexpr std::string_view GetValueName(E value) {
  // Searches row by row, and the first match wins: the value 13 gives "FireTruck".
  for (const auto& [name, candidate] : Engine::EnumNames<E>::Values)
    if (candidate == value) return name;
  // A value without a row gives an empty name rather than an error.
  return {};
}

}  // namespace Kestrow

// It stands outside Kestrow, since a specialization must be declared in a namespace that encloses
// its template's.
template <>
struct Engine::EnumNames<Kestrow::CharacterType> {
  using E = Kestrow::CharacterType;
  // The names are string literals, so a view that GetValueName returns stays valid for the whole
  // run.
  static constexpr std::pair<std::string_view, E> Values[] = {
      {"Unknown", E::Unknown}, {"Bramble", E::Bramble}, {"Wimsy", E::Wimsy}, {"Tolly", E::Tolly}};
};

template <>
struct Engine::EnumNames<Kestrow::LocationType> {
  using E = Kestrow::LocationType;
  // The plays compare these words exactly, case included, and try them after the characters and
  // before the vehicles.
  static constexpr std::pair<std::string_view, E> Values[] = {
      {"Unknown", E::Unknown}, {"Beach", E::Beach}, {"Fennow", E::Fennow}, {"City", E::City},
      {"Egypt", E::Egypt},     {"Japan", E::Japan}, {"Jungle", E::Jungle}};
};

template <>
struct Engine::EnumNames<Kestrow::VehicleType> {
  using E = Kestrow::VehicleType;
  // The order of the rows is free, as the searches compare names or values and use no index. A
  // vehicle without a row here would have an empty name, and no play could choose it.
  static constexpr std::pair<std::string_view, E> Values[] = {{"Unknown", E::Unknown},
                                                              {"Bathtub", E::Bathtub},
                                                              {"IceCreamTruck", E::IceCreamTruck},
                                                              {"Jeep", E::Jeep},
                                                              {"MonsterTruck", E::MonsterTruck},
                                                              {"PickleCar", E::PickleCar},
                                                              {"Pinto", E::Pinto},
                                                              {"RaceCar", E::RaceCar},
                                                              {"Roadster", E::Roadster},
                                                              {"SneakerCar", E::SneakerCar},
                                                              {"Tractor", E::Tractor},
                                                              {"Train", E::Train},
                                                              {"VwCar", E::VwCar},
                                                              {"FireTruck", E::FireTruck},
                                                              {"HotdogCar", E::HotdogCar},
                                                              {"SchoolBus", E::SchoolBus},
                                                              {"CamperVan", E::CamperVan},
                                                              {"Chicken", E::Chicken},
                                                              {"Ambulance", E::Ambulance},
                                                              {"TukTuk", E::TukTuk},
                                                              {"DinosaurCar", E::DinosaurCar}};
};

// Lets GetValueName take a fuel type. The plays do not choose one.
template <>
struct Engine::EnumNames<Kestrow::FuelType> {
  using E = Kestrow::FuelType;
  static constexpr std::pair<std::string_view, E> Values[] = {{"Gas", E::Gas}, {"Electric", E::Electric}};
};
