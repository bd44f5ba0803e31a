#pragma once

#include "engine/scene/Component.h"
#include "utils/pools/IPooledObject.h"

namespace KippoUtils {

// Gives its object back to the pool a while after each time it was handed out.
class SimplePooledObject final : public Engine::Component, public virtual IPooledObject {
 public:
  static void Declare(Engine::ClassBuilder& c);

  SceneObjectPool* GetSceneObjectPool() const { return m_SceneObjectPool.Get(); }
  void SetSceneObjectPool(SceneObjectPool* pool) override;
  void Destroy() override;

  void OnEnable() override;
  void OnDisable() override;

 private:
  Engine::FrameTask DestroyLater();

  // In seconds.
  float m_MaxDuration = 1;
  Engine::Ref<SceneObjectPool> m_SceneObjectPool;
};

}  // namespace KippoUtils
