/*
 * Plays a pooled particle effect at a position for the wash tools; when the pool gives no object,
 * nothing is played.
 */
#include "playsets/kestrow/pitstop/wash/WashTool.h"

#include "engine/particles/ParticleEmitter.h"

using namespace Engine;

namespace Kestrow::PitStop::Wash {

void WashTool::PlayEffect(SceneObjectPool& pool, Vector3 position) {
  SceneObject* effect = pool.Spawn(position);
  if (auto* particles = effect ? effect->GetComponentInChildren<ParticleEmitter>() : nullptr)
    particles->Restart(0.0001f);
}

}  // namespace Kestrow::PitStop::Wash
