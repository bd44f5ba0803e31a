// What plays can do with the road.

#include "engine/app/play/PlayFunction.h"
#include "engine/core/Format.h"
#include "playsets/kestrow/driving/vehicle/VehicleController.h"
#include "playsets/kestrow/road/trip/TripBuilder.h"

using namespace Engine;

namespace Kestrow::Terrain {
namespace {

// do trip-seed 7: builds the road that this number stands for.
const PlayFunction s_TripSeed("trip-seed", [](PlayFunction::Arguments words) -> std::string {
  TripBuilder* trip = TripBuilder::GetCurrent();
  if (!trip || words.size() != 1) return "this takes a trip and a number";
  trip->GenerateTrip(trip->MakeSeeds(std::stoi(words[0])));
  return {};
});

// check road-left 30: the vehicle has at most so many metres to go.
const PlayFunction s_RoadLeft("road-left", [](PlayFunction::Arguments words) -> std::string {
  const TripBuilder* trip = TripBuilder::GetCurrent();
  const auto* vehicle = Driving::VehicleController::GetCurrent();
  if (!trip || !vehicle || words.size() != 1) return "this takes a trip, a vehicle and a number";
  float x = vehicle->GetPosition().X, end = trip->GetRoadBounds().Max().X;
  return end - x <= std::stof(words[0]) ? "" : Format("the vehicle is at {0} of {1}", x, end);
});

}  // namespace
}  // namespace Kestrow::Terrain
