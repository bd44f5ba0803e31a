/*
 * Waits for the emitter's stop signal, then looks once a frame until nothing is alive.
 */
#include "playset/scene/effects/WaitAndDestroyParticleSystem.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace KippoPlayset::Effects {

void WaitAndDestroyParticleSystem::OnEnable() {
  Subscribe<&ParticleEmitter::Stopped, &WaitAndDestroyParticleSystem::OnStopped>(m_Emitter);
}

FrameTask WaitAndDestroyParticleSystem::DestroyWhenDead() {
  while (m_Emitter->IsAlive()) co_await NextFrame();
  // With no particles left at the stop, this is reached without waiting a frame.
  Destroy(&GetSceneObject());
}

}  // namespace KippoPlayset::Effects

ENGINE_CLASS(KippoPlayset::Effects::WaitAndDestroyParticleSystem)
