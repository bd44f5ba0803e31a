#pragma once

#include "engine/assets/AssetHandle.h"
#include "playsets/kestrow/road/tiles/TileContentBuilder.h"

namespace Kestrow::Terrain {
class RandomSpawnSet;
}

namespace Kestrow::Driving::Interactive {

// Fills the sky of the whole trip with clouds, on a staggered grid above the background curves. They drift
// with the wind and come round again. It belongs on one tile only.
class CloudManager final : public Terrain::TileContentBuilder {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // The sky, in the scene.
  const Engine::Bounds& GetTripBounds() const { return m_TripBounds; }

  void GenerateTile(int seed, Terrain::TripBuilder* tripBuilder) override;
  void OnEnable() override;
  void OnFrame() override;

 private:
  void FillCell(Engine::Vector2 corner, float shift, Terrain::SeededRandom& random);

  Engine::AssetHandle<Terrain::RandomSpawnSet> m_SpawnSet;
  // In units a second. The wind is not seeded: a rebuilt trip gets another.
  Engine::Vector2 m_WindSpeedRange{-0.4f, -0.1f};
  // Of the lowest and the highest clouds.
  Engine::Vector2 m_SpawnOffsetRangeZ{1, 3};
  Engine::Vector2 m_SpawnScaleRange{3, 5};
  float m_HeightAboveHills = 15;
  // The chance that a cell has a cloud.
  float m_Density = 0.325f;
  Engine::Vector2 m_SpawnGridSize{9, 3};

  float m_WindSpeed = 0;
  Engine::Bounds m_TripBounds;
};

}  // namespace Kestrow::Driving::Interactive
