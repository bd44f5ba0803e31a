/*
 * Builds a pool from asset templates and plays particle effects out of it. CreatePool sets up the
 * random sizes before anyone can spawn, and PlayEffect spawns an object and restarts its emitters.
 */
#include "playsets/kestrow/common/pool/SceneObjectPool.h"
#include "engine/particles/ParticleEmitter.h"

using namespace Engine;

namespace Kestrow::PitStop::Wash {

SceneObjectPool* CreatePool(std::span<const AssetHandle<SceneObject>> templates, int poolSize,
                            SceneObject& parent, Vector2 scaleRange) {
  std::vector<SceneObject*> originals;
  // Empty handles are dropped here, so the pool gets no null template.
  for (const auto& original : templates)
    if (original) originals.push_back(original.Get());
  SceneObjectPool* pool = SceneObjectPool::Create(originals, poolSize, &parent);
  if (!pool) return nullptr;
  pool->SetApplyRandomScaling(true);
  pool->SetScaleRange(scaleRange);
  return pool;
}

void PlayEffect(SceneObjectPool& pool, Vector3 position) {
  SceneObject* effect = pool.Spawn(position);
  // When the pool hands out nothing, the effect is skipped.
  if (!effect) return;
  effect->VisitComponentsInChildren<ParticleEmitter>(false, [](ParticleEmitter& particles) {
    particles.Restart(0.0001f);
    // False lets the visit go on, so that the other emitters restart too.
    return false;
  });
}

}  // namespace Kestrow::PitStop::Wash
