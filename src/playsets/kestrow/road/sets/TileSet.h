#pragma once

#include "engine/assets/Asset.h"
#include "engine/scene/SceneObject.h"
#include "playsets/kestrow/road/trip/SeededRandom.h"

namespace Kestrow::Terrain {

// The tiles that may lie at one place of a trip's outline.
class TileSet : public Engine::Asset {
 public:
  // Before each trip.
  virtual void OnGenerateStart() {}
  // Null leaves the place out.
  virtual Engine::SceneObject* GetTemplateToSpawn(SeededRandom& random) = 0;
};

}  // namespace Kestrow::Terrain
