/*
 * Keeps the copies of a tile under one root, so that they can be deleted together. BeginContent
 * makes the root and must run before Spawn, which uses it unchecked. It does not remove an older
 * root, so DeleteGeneratedTile has to come first.
 */
#include "playsets/kestrow/road/tiles/TileContentBuilder.h"

#include "engine/scene/Transform.h"
#include "playsets/kestrow/road/sets/RandomSpawnSet.h"
#include "playsets/kestrow/road/trip/TripBuilder.h"

using namespace Engine;

namespace Kestrow::Terrain {

void TileContentBuilder::DeleteGeneratedTile() {
  if (m_SpawnedObjectRoot) Destroy(m_SpawnedObjectRoot.Get());
  // Cleared here so that HasGeneratedTile turns false at once.
  m_SpawnedObjectRoot = nullptr;
}

SeededRandom TileContentBuilder::BeginContent(int seed) {
  m_SpawnedObjectRoot = &SceneObject::Create("Spawned Objects", &GetSceneObject());
  m_RandomSeed = seed;
  return TripBuilder::GetRandom(m_RandomSeed);
}

Transform& TileContentBuilder::Spawn(const SceneObject& original, Vector2 point, float depth) {
  Transform& copy = Clone(original, m_SpawnedObjectRoot.Get()).GetTransform();
  copy.SetPosition({point, depth + m_SpawnedObjectRoot->GetTransform().GetPosition().Z});
  copy.SetLocalAngles({});
  return copy;
}

float TileContentBuilder::DrawScale(const SpawnableConfig& config, SeededRandom& random, Vector2 range) {
  // A config without scaling takes no draw, so changing that setting shifts all later draws of the
  // same seed.
  return config.AllowScaling ? TripBuilder::RandomRange(random, range.X, range.Y) : 1;
}

bool TileContentBuilder::DrawFlip(const SpawnableConfig& config, SeededRandom& random) {
  // The upper end is excluded for whole numbers, so the draw is 0 or 1.
  return config.AllowRandomFlipX && TripBuilder::RandomRange(random, 0, 2) == 1;
}

}  // namespace Kestrow::Terrain
