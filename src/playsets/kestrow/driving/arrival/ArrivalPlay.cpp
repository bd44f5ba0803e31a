// What plays can do to arrive sooner.

#include "engine/app/play/PlayFunction.h"
#include "playsets/kestrow/road/trip/TripBuilder.h"

using namespace Engine;

namespace Kestrow::Destination {
namespace {

// do short-trip 2: the next `do trip-seed` lays only so many tiles between home and the destination.
const PlayFunction s_ShortTrip("short-trip", [](PlayFunction::Arguments words) -> std::string {
  Terrain::TripBuilder* trip = Terrain::TripBuilder::GetCurrent();
  if (!trip || words.size() != 1) return "this takes a trip and a number";
  trip->ShortenOutline(std::stoul(words[0]));
  return {};
});

}  // namespace
}  // namespace Kestrow::Destination
