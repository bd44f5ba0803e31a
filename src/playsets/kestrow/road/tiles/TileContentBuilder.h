#pragma once

#include "engine/core/Math.h"
#include "engine/scene/Component.h"
#include "playsets/kestrow/road/tiles/ITripBuilder.h"
#include "playsets/kestrow/road/trip/SeededRandom.h"

namespace Kestrow::Terrain {

struct SpawnableConfig;

// Base of those who fill a tile with copies of templates, which lie below a child "Spawned Objects". A copy
// is placed after its OnCreate and OnEnable: it knows where it is from OnStart on.
class TileContentBuilder : public Engine::Component, public virtual ITripBuilder {
 public:
  void DeleteGeneratedTile() override;
  bool HasGeneratedTile() const override { return bool(m_SpawnedObjectRoot); }
  int GetTileRandomSeed() const override { return m_RandomSeed; }
  Engine::SceneObject* GetSpawnedObjectRoot() const { return m_SpawnedObjectRoot.Get(); }

 protected:
  // Makes the child, and the generator for all draws.
  SeededRandom BeginContent(int seed);
  // An upright copy at a point of the scene; its depth counts from this object's.
  Engine::Transform& Spawn(const Engine::SceneObject& original, Engine::Vector2 point, float depth);

  // These two draw only if the config allows it.
  static float DrawScale(const SpawnableConfig& config, SeededRandom& random, Engine::Vector2 range);
  static bool DrawFlip(const SpawnableConfig& config, SeededRandom& random);

 private:
  Engine::Ref<Engine::SceneObject> m_SpawnedObjectRoot;
  int m_RandomSeed = 0;
};

}  // namespace Kestrow::Terrain
