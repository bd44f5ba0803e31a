#pragma once

#include <vector>

#include "engine/assets/AssetHandle.h"
#include "engine/scene/SceneObject.h"
#include "playsets/kestrow/road/trip/SeededRandom.h"

namespace Kestrow::Terrain {

struct SpawnableConfig {
  static void Declare(Engine::ClassBuilder& c);
  // Also without a template: such an entry leaves gaps.
  bool CanSpawn() const;
  // Counts one that was placed.
  void OnSpawn();

  Engine::AssetHandle<Engine::SceneObject> Template;
  int RandomWeight = 100;
  // Below zero for no cap. Each spawner of a tile counts by itself.
  int MaximumSpawnsPerTrip = -1, MaximumSpawnsPerTile = -1;
  bool AllowScaling = false, AllowRandomFlipX = false, AlignToCurve = false;
  // The room that it needs along x, at scale 1.
  float Width = 0;

  int SpawnCountTrip = 0, SpawnCountTile = 0;
};

// Things to scatter along the road or over the sky, by their weights. The counts for the caps are shared by
// all who use the set.
class RandomSpawnSet final : public Engine::Asset {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // Of those that can still be drawn.
  int GetTotalWeight() const;
  // Null, with a warning, when nothing is left. The caller counts it once it is placed.
  SpawnableConfig* GetRandomTemplateToSpawn(SeededRandom& random);
  void OnNewTrip();
  void OnNewTile();

 private:
  std::vector<SpawnableConfig> m_SpawnConfigs;
};

}  // namespace Kestrow::Terrain
