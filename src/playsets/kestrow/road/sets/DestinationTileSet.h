#pragma once

#include <vector>

#include "engine/assets/AssetHandle.h"
#include "playsets/kestrow/common/core/StoryTypes.h"
#include "playsets/kestrow/road/sets/TileSet.h"

namespace Kestrow::Terrain {

struct DestinationTileConfig {
  static void Declare(Engine::ClassBuilder& c);
  Engine::AssetHandle<Engine::SceneObject> Template;
  LocationType Location = LocationType::Unknown;
};

// Gives the tile of the story's destination, or else the first of its list. It draws nothing, so that another
// destination leaves the rest of the road as it is.
class DestinationTileSet final : public TileSet {
 public:
  static void Declare(Engine::ClassBuilder& c);
  Engine::SceneObject* GetTemplateToSpawn(SeededRandom&) override;

 private:
  std::vector<DestinationTileConfig> m_TileConfigs;
};

}  // namespace Kestrow::Terrain
