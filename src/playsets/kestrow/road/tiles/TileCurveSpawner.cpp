/*
 * Fills a tile with copies along its curve. GenerateTile clears the old content, then runs two
 * passes that share one random generator and one set of free ranges. Things tied to the trip's
 * distance go first and can reserve room; random things then look for places in what is left. Both
 * passes place their copies through SpawnAt.
 */
#include "playsets/kestrow/road/tiles/TileCurveSpawner.h"

#include "engine/core/Format.h"
#include "engine/scene/Transform.h"
#include "playsets/kestrow/common/helpers/Directions.h"
#include "playsets/kestrow/road/sets/RandomSpawnSet.h"
#include "playsets/kestrow/road/sets/TripDistanceSpawnSet.h"
#include "playsets/kestrow/road/tiles/FreeRanges.h"
#include "playsets/kestrow/road/tiles/Tile.h"
#include "playsets/kestrow/road/trip/TripBuilder.h"

using namespace Engine;

namespace Kestrow::Terrain {

void TileCurveSpawner::Declare(ClassBuilder& c) {
  c.Field("SpawnSet", &TileCurveSpawner::m_SpawnSet);
  c.Field("TripDistanceSpawnSet", &TileCurveSpawner::m_TripDistanceSpawnSet);
  c.Field("SpawnCountMin", &TileCurveSpawner::m_SpawnCountMin);
  c.Field("SpawnCountMax", &TileCurveSpawner::m_SpawnCountMax);
  c.Field("SpawnRangeX", &TileCurveSpawner::m_SpawnRangeX);
  c.Field("PreventOverlapX", &TileCurveSpawner::m_PreventOverlapX);
  c.Field("SpawnOffsetRangeY", &TileCurveSpawner::m_SpawnOffsetRangeY);
  c.Field("SpawnOffsetRangeZ", &TileCurveSpawner::m_SpawnOffsetRangeZ);
  c.Field("SpawnScaleRange", &TileCurveSpawner::m_SpawnScaleRange);
}

void TileCurveSpawner::OnStart() {
  if (!HasGeneratedTile()) GenerateTile(0, TripBuilder::GetCurrent());
}

void TileCurveSpawner::GenerateTile(int seed, TripBuilder* tripBuilder) {
  DeleteGeneratedTile();
  // The old content is gone by now, so a tile without a curve ends up empty.
  if (!m_Curve) return;
  FreeRanges free(m_SpawnRangeX);
  SeededRandom random = BeginContent(seed);
  if (m_TripDistanceSpawnSet && tripBuilder) SpawnAtTripDistances(*tripBuilder, free, random);
  if (m_SpawnSet) SpawnAtRandom(free, random);
}

void TileCurveSpawner::SpawnAtTripDistances(const TripBuilder& trip, FreeRanges& free, SeededRandom& random) {
  const Tile* tile = GetComponentInParents<Tile>();
  float start, end;
  // GetDistances also fills start and end, so the tile's own length can only be taken after it.
  float length = trip.GetDistances(tile ? trip.GetTileId(*tile) : 0, start, end), own = end - start;
  // A tile from 200 to 250 with a spawn range of 0 to 0.5 asks for what stands between 200 and
  // 225.
  for (const TripDistanceSpawnConfig* config : m_TripDistanceSpawnSet->GetTripDistanceToSpawn(
           start + own * m_SpawnRangeX.X, start + own * m_SpawnRangeX.Y, length)) {
    if (!config->Template) continue;
    // The config's value is a share of the whole trip. In a trip of 1000, that tile covers 0.2 to
    // 0.25, so 0.21 becomes a t of 0.2.
    float t = InverseLerp(start / length, end / length, config->DistancePercentage);
    // These things are placed even where they overlap each other; the range is only closed to the
    // random ones. A width of 5 on a tile of 50 takes 0.05 on either side of t.
    if (m_PreventOverlapX && config->Width > 0)
      free.ExcludeRange(t - config->Width / own / 2, t + config->Width / own / 2);
    SpawnAt(*config->Template, t, random)
        .SetName(Format("{0} - {1}", config->Template->GetName(), config->DistancePercentage));
  }
}

// The order of the draws is part of the result: scale, place, height and flip all come from the
// same generator, so moving one changes the tile that a seed gives.
void TileCurveSpawner::SpawnAtRandom(FreeRanges& free, SeededRandom& random) {
  m_SpawnSet->OnNewTile();
  if (m_SpawnSet->GetTotalWeight() < 1) return;
  // The upper end is excluded, hence the 1. Tries that fail below count as well, so fewer things
  // than the minimum may appear.
  for (int left = TripBuilder::RandomRange(random, m_SpawnCountMin, m_SpawnCountMax + 1); left > 0; --left) {
    SpawnableConfig* config = m_SpawnSet->GetRandomTemplateToSpawn(random);
    if (!config || !config->Template) continue;
    float scale = DrawScale(*config, random, m_SpawnScaleRange);
    bool needsRoom = m_PreventOverlapX && config->Width > 0;
    // The width becomes a share of the parameter, which runs evenly in x: a width of 3 at scale 2
    // on a curve 50 wide takes 0.12. The scale must therefore be drawn before the place. A width
    // of 0 fits any stretch and excludes nothing.
    float width = needsRoom ? scale * config->Width / m_Curve->GetWidth() : 0;
    std::optional<float> t = free.GetRandomSpawnX(random, width);
    // A narrower thing may still fit on a later try. If even a width of 0 finds no place, no
    // stretch is left and further tries are useless.
    if (!t && needsRoom) continue;
    if (!t) return;
    free.ExcludeRange(*t - width / 2, *t + width / 2);

    // Called only once a place is found, so a dropped try does not reach it.
    config->OnSpawn();
    Transform& object = SpawnAt(*config->Template, *t, random);
    bool isFlipped = DrawFlip(*config, random);
    float slope = 0;
    if (config->AlignToCurve) {
      Vector2 normal = m_Curve->NormalAt(*t);
      // Level ground has its normal at 90 degrees, which gives a slope of 0.
      slope = GetDegrees(normal) - 90;
    }
    // The z axis of a flipped object points the other way.
    object.SetLocalAngles(isFlipped ? Vector3(0, 180, -slope) : Vector3(0, 0, slope));
    if (config->AllowScaling) object.SetLocalScale(Vector3::One() * scale);
  }
}

Transform& TileCurveSpawner::SpawnAt(const SceneObject& original, float t, SeededRandom& random) {
  auto [low, high] = m_SpawnOffsetRangeY;
  float height = TripBuilder::RandomRange(random, low, high);
  Vector3 point = m_Curve->GetTransform().PointToScene(m_Curve->PointAt(t) + Vector2(0, height));
  // The depth takes the same share of its range as the height does: with heights from -3 to 0 and
  // depths from -0.2 to -0.01, a height of -1.5 lies at -0.105.
  return Spawn(original, point.XY(),
               Lerp(m_SpawnOffsetRangeZ.X, m_SpawnOffsetRangeZ.Y, InverseLerp(low, high, height)));
}

}  // namespace Kestrow::Terrain

ENGINE_CLASS(Kestrow::Terrain::TileCurveSpawner)
