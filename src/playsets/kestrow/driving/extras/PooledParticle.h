#pragma once

#include "engine/core/Math.h"
#include "engine/drawing/Renderer.h"
#include "engine/scene/Lookup.h"
#include "playsets/kestrow/driving/extras/ChildPool.h"

namespace Kestrow::Driving {

// Base of the puffs, bubbles and droplets: a picture that drifts, shrinks away and goes back to its pool. It
// is stepped by fixed amounts in each frame, whatever the frame time. Subclasses reset it in OnEnable.
class PooledParticle : public Engine::Component {
 public:
  // Takes one out of the pool. The velocity is in units a frame.
  template <class Particle>
  static Particle& Spawn(ChildPool& pool, Engine::SceneObject& parent, Engine::Vector3 position,
                         Engine::Vector3 velocity) {
    Particle& particle = pool.Depool<Particle>(parent, position);
    particle.m_Pool = &pool;
    particle.m_Velocity = velocity;
    return particle;
  }

 protected:
  void Init(float baseScale, float targetScale);
  void UpdatePosition(float lift, float friction);
  // A squish factor above 1 makes it taller and narrower.
  void UpdateScale(float response, float squishFactor = 1);
  // From now on it shrinks.
  void Wither() { m_TargetScale = 0; }
  bool IsWithering() const { return m_TargetScale == 0; }
  // It expires when it is culled, or has withered to nothing.
  void CheckExpired();

  Engine::Vector3 GetVelocity() const { return m_Velocity; }
  Engine::Renderer& GetRenderer() const { return *m_Renderer; }

 private:
  Engine::OnSelf<Engine::Renderer> m_Renderer{this};
  Engine::Ref<ChildPool> m_Pool;
  Engine::Vector3 m_Velocity;
  float m_BaseScale = 0, m_TargetScale = 0;
};

}  // namespace Kestrow::Driving
