#pragma once

#include <vector>

#include "engine/assets/AssetHandle.h"
#include "engine/scene/SceneObject.h"

namespace Kestrow::Terrain {

struct TripDistanceSpawnConfig {
  static void Declare(Engine::ClassBuilder& c);
  Engine::AssetHandle<Engine::SceneObject> Template;
  // From 0, the start of the trip, to 1.
  float DistancePercentage = 0;
  // The room that it needs along x.
  float Width = 0;
};

// Things that stand at fixed shares of the trip, on whichever tile lies there.
class TripDistanceSpawnSet final : public Engine::Asset {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // Those of a stretch of the trip, both ends included.
  std::vector<const TripDistanceSpawnConfig*> GetTripDistanceToSpawn(float startX, float endX,
                                                                     float tripLength) const;

 private:
  std::vector<TripDistanceSpawnConfig> m_TripDistanceConfigs;
};

}  // namespace Kestrow::Terrain
