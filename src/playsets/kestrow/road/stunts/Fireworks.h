#pragma once

#include "audio/AudioSet.h"
#include "engine/particles/ParticleEmitter.h"
#include "engine/physics/Collision.h"
#include "engine/scene/Lookup.h"

namespace Kestrow::Driving {
class DrivingController;
}

namespace Kestrow::Terrain {

// Goes off a moment before the vehicle arrives, from either side. It is ready again when the vehicle's body
// has left its trigger.
class Fireworks final : public Engine::Component, public virtual Engine::IOverlapObserver {
 public:
  // If it is ready.
  void Fire();

  void OnFrame() override;
  void OnOverlapEnded(Engine::Collider& other) override;

 private:
  Engine::InParents<Driving::DrivingController> m_Scene{this};
  Engine::InChildren<Engine::ParticleEmitter> m_Particles{this};
  Engine::InChildren<KippoAudio::AudioSet> m_AudioSet{this};
  bool m_ReadyToFire = true;
};

}  // namespace Kestrow::Terrain
