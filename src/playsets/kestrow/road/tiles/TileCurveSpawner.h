#pragma once

#include "engine/assets/AssetHandle.h"
#include "engine/scene/Lookup.h"
#include "playsets/kestrow/road/tiles/TileContentBuilder.h"

namespace Kestrow::Terrain {

class FreeRanges;
class RandomSpawnSet;
class TileCurve;
class TripDistanceSpawnSet;

// Scatters things along the curve on its object or above: first those that stand at a share of the trip, then
// random ones. On a tile that no trip builder has filled, it fills itself when it starts.
class TileCurveSpawner final : public TileContentBuilder {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void GenerateTile(int seed, TripBuilder* tripBuilder) override;
  void OnStart() override;

 private:
  void SpawnAtTripDistances(const TripBuilder& trip, FreeRanges& free, SeededRandom& random);
  void SpawnAtRandom(FreeRanges& free, SeededRandom& random);
  Engine::Transform& SpawnAt(const Engine::SceneObject& original, float t, SeededRandom& random);

  Engine::AssetHandle<RandomSpawnSet> m_SpawnSet;
  Engine::AssetHandle<TripDistanceSpawnSet> m_TripDistanceSpawnSet;
  // How many are tried; both included.
  int m_SpawnCountMin = 10, m_SpawnCountMax = 20;
  // Of the curve's parameter.
  Engine::Vector2 m_SpawnRangeX{0, 1};
  // Things with a width keep apart; one that finds no room is dropped.
  bool m_PreventOverlapX = false;
  // The height above the curve is drawn, and the depth follows from it: what stands lower is nearer.
  Engine::Vector2 m_SpawnOffsetRangeY{-3, 0}, m_SpawnOffsetRangeZ{-0.2f, -0.01f};
  Engine::Vector2 m_SpawnScaleRange{1, 1};

  Engine::InParents<TileCurve> m_Curve{this};
};

}  // namespace Kestrow::Terrain
