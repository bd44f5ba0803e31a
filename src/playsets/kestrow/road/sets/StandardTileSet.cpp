/*
 * Draws a tile among the entries that are still allowed, and counts it at once. OnGenerateStart
 * must run before each trip, or the caps go on from the last one.
 */
#include "playsets/kestrow/road/sets/StandardTileSet.h"

#include "playsets/kestrow/road/sets/WeightedDraw.h"

using namespace Engine;

namespace Kestrow::Terrain {

void TileConfig::Declare(ClassBuilder& c) {
  c.Field("Template", &TileConfig::Template);
  c.Field("RandomWeight", &TileConfig::RandomWeight);
  c.Field("MaximumSpawnsPerTrip", &TileConfig::MaximumSpawnsPerTrip);
}

bool TileConfig::CanSpawn() const {
  return Template && RandomWeight >= 1 && WeightedDraw::IsBelowCap(SpawnCount, MaximumSpawnsPerTrip);
}

void StandardTileSet::Declare(ClassBuilder& c) { c.Field("TileConfigs", &StandardTileSet::m_TileConfigs); }

void StandardTileSet::OnGenerateStart() {
  for (TileConfig& config : m_TileConfigs) config.SpawnCount = 0;
}

SceneObject* StandardTileSet::GetTemplateToSpawn(SeededRandom& random) {
  // With weights 100 and 50, a draw of 120 leaves 20 after the first entry and -30 after the
  // second, which is chosen.
  TileConfig* config = WeightedDraw::Draw(m_TileConfigs, random, *this);
  if (!config) return nullptr;
  ++config->SpawnCount;
  return config->Template.Get();
}

}  // namespace Kestrow::Terrain

ENGINE_CLASS(Kestrow::Terrain::StandardTileSet)
