#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/assets/AssetHandle.h"
#include "engine/scene/Component.h"
#include "playsets/kestrow/road/trip/SeededRandom.h"

namespace Kestrow::Terrain {

class RandomSpawnSet;
class Tile;
class TileCurve;
class TileSet;

// Lays the road of a drive when it starts (procedural generation): one tile from each set of its outline, end
// to end from the scene's origin, each then filled by its ITripBuilders.
//
// All chance comes from a list of seeds, two for each tile: the first half picks the tiles, the second fills
// them. So the same list gives the same road, which carries a trip across a pit stop.
class TripBuilder final : public Engine::Component {
 public:
  using Seeds = std::vector<int>;

  static void Declare(Engine::ClassBuilder& c);

  // The one that was enabled last, or null.
  static TripBuilder* GetCurrent();

  // Keeps the current trip in memory, for the next trip builder that starts. False when there is none.
  static bool SaveTrip(Engine::Vector2 vehiclePosition);
  static void ClearSavedTrip();
  static bool HasSavedTrip();
  // Zero while no trip is saved.
  static Engine::Vector2 GetRestoreVehiclePosition();

  // A seed of 0 is replaced by a fresh one.
  static SeededRandom GetRandom(int& seed);
  // Up to, not including, the upper bound. Reversed bounds give the lower one, without a draw.
  static int RandomRange(SeededRandom& random, int lower, int upper);
  static float RandomRange(SeededRandom& random, float lower, float upper);

  // Replaces the road. It takes two seeds for each tile set of the outline; with any other number of seeds,
  // none among them, it draws fresh ones.
  void GenerateTrip(Seeds seeds = {});
  void RegenerateTrip() { GenerateTrip(m_TripRandomSeeds); }
  void DeleteGeneratedTrip();
  // Leaves so many tile sets between the first and the last, for the roads that are made from now on.
  void ShortenOutline(size_t count);
  bool HasGeneratedTrip() const { return bool(m_GeneratedTripRoot); }
  // Its children are the tiles, in order.
  Engine::SceneObject* GetGeneratedTripRoot() const { return m_GeneratedTripRoot.Get(); }
  const Seeds& GetTripRandomSeeds() const { return m_TripRandomSeeds; }
  // The list that one number stands for.
  Seeds MakeSeeds(int seed) const;

  // The box around all RoadMarkers, in the scene. Of size zero while there are none.
  const Engine::Bounds& GetRoadBounds() const { return m_RoadBounds; }
  // The box around the road curves, or the background curves, of all tiles.
  Engine::Bounds GetTripCurveBounds() const;
  Engine::Bounds GetTripCurveBoundsSecondary() const;
  // Of the same curves, along x.
  float GetLength() const;
  float GetLengthSecondary() const;

  // The tile's place in the trip; 0 for a stranger.
  int GetTileId(const Tile& tile) const;
  // The length of the trip along x, from the origin to where the last tile begins, and the stretch of it that
  // one tile covers. The last tile starts at the whole length and ends at 1, so that no share lies on it.
  float GetDistances(int tileId, float& startX, float& endX) const;

  void OnEnable() override;
  void OnDisable() override;
  void OnStart() override;

 private:
  using CurveOf = const TileCurve* (Tile::*)() const;

  // In order; none before there is a road.
  std::vector<const TileCurve*> GetCurves(CurveOf curveOf) const;
  Engine::Bounds GetBounds(CurveOf curveOf) const;
  float GetLength(CurveOf curveOf) const;
  void RemoveMissingTileSets();
  void LayTiles();
  void FillTiles();
  void RealignTiles();
  void MeasureRoad();
  void RestoreSavedTrip();
  void OnLocationDidChange();

  std::vector<Engine::AssetHandle<TileSet>> m_TripOutline;
  // All that the tiles use and that have a cap for the trip; else their counts go on from the trip before.
  std::vector<Engine::AssetHandle<RandomSpawnSet>> m_ReferencedSpawnSets;
  // A 0 in it is drawn anew for each road.
  Seeds m_TripRandomSeeds;

  // The same with what was drawn in place of each 0.
  Seeds m_UsedSeeds;
  Engine::Ref<Engine::SceneObject> m_GeneratedTripRoot;
  Engine::Bounds m_RoadBounds;
};

}  // namespace Kestrow::Terrain
