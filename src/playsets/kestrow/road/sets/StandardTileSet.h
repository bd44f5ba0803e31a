#pragma once

#include <vector>

#include "engine/assets/AssetHandle.h"
#include "playsets/kestrow/road/sets/TileSet.h"

namespace Kestrow::Terrain {

struct TileConfig {
  static void Declare(Engine::ClassBuilder& c);
  bool CanSpawn() const;

  Engine::AssetHandle<Engine::SceneObject> Template;
  int RandomWeight = 100;
  // Below zero for no cap.
  int MaximumSpawnsPerTrip = -1;

  int SpawnCount = 0;
};

// Draws tiles by their weights. The counts for the caps are shared by all places of the outline that name it.
class StandardTileSet final : public TileSet {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void OnGenerateStart() override;
  Engine::SceneObject* GetTemplateToSpawn(SeededRandom& random) override;

 private:
  std::vector<TileConfig> m_TileConfigs;
};

}  // namespace Kestrow::Terrain
