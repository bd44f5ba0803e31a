/*
 * Fills the sky over a trip with clouds and lets the wind carry them round. GenerateTile lays a
 * grid over the trip's bounds and FillCell puts at most one cloud in each cell, from the seeded
 * random source. OnFrame then moves them, and uses the same m_TripBounds to bring those that leave
 * on one side back on the other.
 */
#include "playsets/kestrow/road/sky/CloudManager.h"

#include "engine/core/Random.h"
#include "engine/frame/Clock.h"
#include "engine/scene/Transform.h"
#include "playsets/kestrow/road/sets/RandomSpawnSet.h"
#include "playsets/kestrow/road/trip/TripBuilder.h"

using namespace Engine;
using namespace Kestrow::Terrain;

namespace Kestrow::Driving::Interactive {

void CloudManager::Declare(ClassBuilder& c) {
  c.Field("SpawnSet", &CloudManager::m_SpawnSet);
  c.Field("WindSpeedRange", &CloudManager::m_WindSpeedRange);
  c.Field("SpawnOffsetRangeZ", &CloudManager::m_SpawnOffsetRangeZ);
  c.Field("SpawnScaleRange", &CloudManager::m_SpawnScaleRange);
  c.Field("HeightAboveHills", &CloudManager::m_HeightAboveHills);
  c.Field("Density", &CloudManager::m_Density);
  c.Field("SpawnGridSize", &CloudManager::m_SpawnGridSize);
}

void CloudManager::GenerateTile(int seed, TripBuilder* tripBuilder) {
  DeleteGeneratedTile();
  if (!tripBuilder || !m_SpawnSet || m_SpawnSet->GetTotalWeight() <= 0) return;
  SeededRandom random = BeginContent(seed);
  // The set may hold counts from an earlier use. Its caps for a tile apply here to the whole sky,
  // as OnNewTile is not called between cells.
  m_SpawnSet->OnNewTrip();
  m_TripBounds = tripBuilder->GetTripCurveBoundsSecondary();
  // Raises the top alone: a top of 12 with 5 above the hills becomes 17.
  m_TripBounds.Encapsulate(m_TripBounds.Center + Vector3(0, m_TripBounds.Extents.Y + m_HeightAboveHills));

  auto [width, height] = m_SpawnGridSize;
  Vector3 min = m_TripBounds.Min(), max = m_TripBounds.Max();
  // The grid would have no end.
  if (width <= 0 || height <= 0 || !std::isfinite(m_TripBounds.Extents.Length())) return;
  bool isEvenRow = true;
  // Every other row, from the first on, is shifted by half a cell, so that clouds do not stand in
  // columns.
  for (float y = min.Y; y < max.Y; y += height, isEvenRow = !isEvenRow)
    for (float x = min.X; x < max.X; x += width) FillCell({x, y}, isEvenRow ? width / 2 : 0, random);
}

void CloudManager::FillCell(Vector2 corner, float shift, SeededRandom& random) {
  if (random.NextSample() >= m_Density) return;
  SpawnableConfig* config = m_SpawnSet->GetRandomTemplateToSpawn(random);
  // An entry without a template leaves the cell empty and does not count towards its cap.
  if (!config || !config->Template) return;
  config->OnSpawn();
  // The margin keeps the cloud's width inside its cell. Width 2 at scale 1.5 gives 1.5, so in a
  // cell from 0 to 10 its middle lies between 1.5 and 8.5.
  float scale = DrawScale(*config, random, m_SpawnScaleRange), margin = scale * config->Width / 2;
  Vector2 opposite = corner + m_SpawnGridSize;
  float x = TripBuilder::RandomRange(random, corner.X + margin, opposite.X - margin);
  float y = TripBuilder::RandomRange(random, corner.Y + margin, opposite.Y - margin);
  // The share of the height, 0 at the bottom and 1 at the top, picks the depth between the two
  // offsets.
  float height = InverseLerp(m_TripBounds.Min().Y, m_TripBounds.Max().Y, y);
  Transform& cloud =
      Spawn(*config->Template, {x + shift, y}, Lerp(m_SpawnOffsetRangeZ.X, m_SpawnOffsetRangeZ.Y, height));
  if (DrawFlip(*config, random)) cloud.SetRight({-1, 0});
  if (config->AllowScaling) cloud.SetLocalScale(Vector3::One() * scale);
}

// Not from the seeded source, so the same seed can have another wind each time this is enabled.
void CloudManager::OnEnable() { m_WindSpeed = Random::Range(m_WindSpeedRange.X, m_WindSpeedRange.Y); }

void CloudManager::OnFrame() {
  SceneObject* clouds = GetSpawnedObjectRoot();
  for (size_t i = 0; clouds && i < clouds->GetChildCount(); ++i) {
    Transform& cloud = clouds->GetChild(i).GetTransform();
    // Moved in its parent's space, which is not turned: that spares an inverse matrix for each.
    float step = m_WindSpeed * Time::GetFrameStep(), x = cloud.GetPosition().X + step;
    // Wrapping keeps the overshoot: with bounds from 0 to 100, a cloud due at 100.5 lands at 0.5.
    // A wind to the left uses the next line in the same way.
    if (x > m_TripBounds.Max().X) step -= m_TripBounds.Size().X;
    if (x < m_TripBounds.Min().X) step += m_TripBounds.Size().X;
    cloud.SetLocalPosition(cloud.GetLocalPosition() + Vector3(step, 0));
  }
}

}  // namespace Kestrow::Driving::Interactive

ENGINE_CLASS(Kestrow::Driving::Interactive::CloudManager)
