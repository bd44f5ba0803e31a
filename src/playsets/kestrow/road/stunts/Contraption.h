#pragma once

#include "engine/particles/ParticleEmitter.h"
#include "engine/physics/Collision.h"
#include "engine/scene/Lookup.h"
#include "engine/sound/AudioSource.h"
#include "utils/motion/BounceScaleBehaviour.h"

namespace Kestrow::Terrain {

// Lets a ramp, a machine or a tree be heard and seen to answer the vehicle: a wheel on its collider, or the
// vehicle's body in its trigger, plays the audio source on its object and the particles below it, and bounces
// what is below.
class Contraption final : public Engine::Component,
                          public virtual Engine::ICollisionObserver,
                          public virtual Engine::IOverlapObserver {
 public:
  void OnCollisionBegan(const Engine::Collision& collision) override;
  void OnOverlapBegan(Engine::Collider& other) override;

 private:
  void Answer();

  Engine::OnSelf<Engine::AudioSource> m_Sound{this};
  Engine::AllInChildren<KippoUtils::BounceScaleBehaviour> m_Bounces{this};
  Engine::AllInChildren<Engine::ParticleEmitter> m_Particles{this};
};

}  // namespace Kestrow::Terrain
