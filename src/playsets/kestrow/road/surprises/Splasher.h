#pragma once

#include "engine/physics/Collider.h"
#include "engine/physics/Collision.h"
#include "playsets/kestrow/common/pool/SceneObjectPool.h"
#include "playsets/kestrow/road/creatures/Touchable.h"

namespace Kestrow::Driving::Interactive {

// Base of the triggers on the road that burst into particles, from an object pool, when a fast body crosses
// them or a finger touches them.
class Splasher : public Touchable, public virtual Engine::IOverlapObserver {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void OnStart() override;
  void OnOverlapLasts(Engine::Collider& other) final;

 protected:
  // Whether a body that is fast enough makes a splash now.
  virtual bool AdmitCrossing(const Engine::Collider& /*other*/) { return true; }
  // Shows the effect at that x of the scene, or as near to it as its collider reaches.
  virtual void Splash(float x);

 private:
  void OnTouchDown() final { Splash(GetTouchPoint().X); }

  Engine::AssetHandle<Engine::SceneObject> m_WaterSplashTemplate;
  int m_WaterSplashPoolSize = 5;
  float m_MinSplashSpeed = 3;

  Engine::Ref<KippoUtils::SceneObjectPool> m_WaterSplashPool;
  Engine::Ref<Engine::Collider> m_Collider;
};

}  // namespace Kestrow::Driving::Interactive
