/*
 * Finds the entries whose share of the trip lies within a stretch, by dividing both ends of the
 * stretch by the trip's length.
 */
#include "playsets/kestrow/road/sets/TripDistanceSpawnSet.h"

using namespace Engine;

namespace Kestrow::Terrain {

void TripDistanceSpawnConfig::Declare(ClassBuilder& c) {
  c.Field("Template", &TripDistanceSpawnConfig::Template);
  c.Field("DistancePercentage", &TripDistanceSpawnConfig::DistancePercentage);
  c.Field("Width", &TripDistanceSpawnConfig::Width);
}

void TripDistanceSpawnSet::Declare(ClassBuilder& c) {
  c.Field("TripDistanceConfigs", &TripDistanceSpawnSet::m_TripDistanceConfigs);
}

std::vector<const TripDistanceSpawnConfig*> TripDistanceSpawnSet::GetTripDistanceToSpawn(
    float startX, float endX, float tripLength) const {
  std::vector<const TripDistanceSpawnConfig*> found;
  if (tripLength <= 0) return found;
  // On a trip of 200, the stretch from 50 to 100 takes shares 0.25 to 0.5. One at exactly 0.5 is
  // also found by a stretch that starts at 100.
  for (const TripDistanceSpawnConfig& config : m_TripDistanceConfigs)
    if (startX / tripLength <= config.DistancePercentage && config.DistancePercentage <= endX / tripLength)
      found.push_back(&config);
  return found;
}

}  // namespace Kestrow::Terrain

ENGINE_CLASS(Kestrow::Terrain::TripDistanceSpawnSet)
