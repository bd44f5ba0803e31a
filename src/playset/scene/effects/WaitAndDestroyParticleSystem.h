#pragma once

#include "engine/particles/ParticleEmitter.h"
#include "engine/scene/Lookup.h"

namespace KippoPlayset::Effects {

// Destroys its object once the emitter there has stopped, and its particles and those below it have died.
class WaitAndDestroyParticleSystem final : public Engine::Component {
 public:
  void OnEnable() override;
  // An emitter that is switched off has no particles, and does not tell that it stopped.
  void OnDisable() override { Destroy(&GetSceneObject()); }

 private:
  void OnStopped() { StartTask(DestroyWhenDead()); }
  Engine::FrameTask DestroyWhenDead();

  Engine::OnSelf<Engine::ParticleEmitter> m_Emitter{this};
};

}  // namespace KippoPlayset::Effects
