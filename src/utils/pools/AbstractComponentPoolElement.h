#pragma once

#include "engine/scene/Component.h"
#include "utils/pools/IComponentPool.h"

namespace KippoUtils {

// Base of elements that know the pool, of type T, that handed them out.
template <class T>
class AbstractComponentPoolElement : public Engine::Component, public virtual IComponentPoolElement {
 public:
  // Null while the element is in its pool.
  T* GetPool() const { return m_Pool.Get(); }

  void OnDepool(IComponentPool& pool) final { OnDepool(dynamic_cast<T&>(pool)); }
  void OnRepool(IComponentPool& pool) final { OnRepool(dynamic_cast<T&>(pool)); }
  virtual void OnDepool(T& pool) { m_Pool = &pool; }
  virtual void OnRepool(T&) { m_Pool = nullptr; }

  void OnDestroy() override {
    if (IComponentPool* pool = m_Pool.Get()) pool->Cleanup(*this);
  }

 private:
  Engine::Ref<T> m_Pool;
};

}  // namespace KippoUtils
