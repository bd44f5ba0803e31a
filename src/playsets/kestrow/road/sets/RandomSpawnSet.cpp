/*
 * Keeps weighted entries with two counts each, one for the trip and one for the tile. A caller
 * resets the counts, draws an entry, and calls OnSpawn on it after placing it; the draw itself
 * counts nothing.
 */
#include "playsets/kestrow/road/sets/RandomSpawnSet.h"

#include "playsets/kestrow/road/sets/WeightedDraw.h"

using namespace Engine;

namespace Kestrow::Terrain {

void SpawnableConfig::Declare(ClassBuilder& c) {
  c.Field("Template", &SpawnableConfig::Template);
  c.Field("RandomWeight", &SpawnableConfig::RandomWeight);
  c.Field("MaximumSpawnsPerTrip", &SpawnableConfig::MaximumSpawnsPerTrip);
  c.Field("MaximumSpawnsPerTile", &SpawnableConfig::MaximumSpawnsPerTile);
  c.Field("AllowScaling", &SpawnableConfig::AllowScaling);
  c.Field("AllowRandomFlipX", &SpawnableConfig::AllowRandomFlipX);
  c.Field("AlignToCurve", &SpawnableConfig::AlignToCurve);
  c.Field("Width", &SpawnableConfig::Width);
}

// A weight below 1 shuts an entry out. A cap of 2 lets it through at counts 0 and 1, and a cap of
// 0 not at all.
bool SpawnableConfig::CanSpawn() const {
  return RandomWeight >= 1 && WeightedDraw::IsBelowCap(SpawnCountTrip, MaximumSpawnsPerTrip) &&
         WeightedDraw::IsBelowCap(SpawnCountTile, MaximumSpawnsPerTile);
}

void SpawnableConfig::OnSpawn() {
  ++SpawnCountTrip;
  ++SpawnCountTile;
}

void RandomSpawnSet::Declare(ClassBuilder& c) { c.Field("SpawnConfigs", &RandomSpawnSet::m_SpawnConfigs); }

int RandomSpawnSet::GetTotalWeight() const { return WeightedDraw::GetTotalWeight(m_SpawnConfigs); }

SpawnableConfig* RandomSpawnSet::GetRandomTemplateToSpawn(SeededRandom& random) {
  return WeightedDraw::Draw(m_SpawnConfigs, random, *this);
}

void RandomSpawnSet::OnNewTrip() {
  // A new trip clears the tile's counts too, so OnNewTile need not follow.
  for (SpawnableConfig& config : m_SpawnConfigs) config.SpawnCountTrip = config.SpawnCountTile = 0;
}

void RandomSpawnSet::OnNewTile() {
  for (SpawnableConfig& config : m_SpawnConfigs) config.SpawnCountTile = 0;
}

}  // namespace Kestrow::Terrain

ENGINE_CLASS(Kestrow::Terrain::RandomSpawnSet)
