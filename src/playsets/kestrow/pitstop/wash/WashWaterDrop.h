#pragma once

#include "engine/scene/Lookup.h"
#include "engine/scene/Transform.h"
#include "playsets/kestrow/common/pool/SceneObjectPool.h"

namespace Kestrow::PitStop::Wash {

class WashDirtSplat;
class WashSceneController;
class WashSoapBubble;

// A pooled drop of the nozzle, which flies through everything. It pushes each bubble and cleans each splat
// that it enters, once for each entry, and ends on the floor with a splash.
//
// It falls by itself: a rigid body would be allocated anew for every drop.
class WashWaterDrop final : public Engine::Component, public virtual IPooledObject {
 public:
  static void Declare(Engine::ClassBuilder& c);

  void SetVelocity(Engine::Vector2 velocity) { m_Velocity = velocity; }

  void SetSceneObjectPool(SceneObjectPool* pool) override { m_SceneObjectPool = pool; }
  void Destroy() override { m_SceneObjectPool->Destroy(GetSceneObject()); }

  void OnEnable() override;
  void OnFrame() override;
  void OnFixedStep() override;

 private:
  // What the drop is inside of in this physics step and was in the last. Double buffering keeps the memory.
  template <class T>
  struct Entered {
    std::vector<Engine::Ref<T>> Now, Before;
    bool IsNew(const Engine::Ref<T>& item) const { return std::ranges::find(Before, item) == Before.end(); }
  };

  void Splash();

  // In seconds; 0 for no limit.
  float m_MaxDuration = 0;
  // The dirt that it takes from a splat, before the soap's bonus.
  float m_WaterValue = 0;
  float m_GravityScale = 1;
  // Its top is turned to where the drop flies. May be none.
  Engine::Ref<Engine::Transform> m_RotateChild;

  Engine::InParents<WashSceneController> m_Scene{this};
  Engine::Ref<SceneObjectPool> m_SceneObjectPool;
  Engine::Vector2 m_Velocity;
  float m_SpawnTime = 0;
  Entered<WashSoapBubble> m_Bubbles;
  Entered<WashDirtSplat> m_Dirt;
};

}  // namespace Kestrow::PitStop::Wash
