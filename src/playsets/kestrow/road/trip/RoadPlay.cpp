// What plays can do with the road.

#include "engine/app/play/PlayFunction.h"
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

}  // namespace
}  // namespace Kestrow::Terrain
