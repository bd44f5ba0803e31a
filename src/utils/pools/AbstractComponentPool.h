#pragma once

#include <algorithm>

#include "engine/core/Fields.h"
#include "engine/scene/SceneObject.h"
#include "utils/pools/IComponentPool.h"

namespace KippoUtils {

// Base of the pools for one type of component. The free elements are the children of the pool; those that are
// handed out lie beside it. The last child never leaves: copies of it are made instead.
//
//   class BoltPool final : public AbstractComponentPool<Bolt> {};
template <class T>
class AbstractComponentPool : public Engine::Component, public virtual IComponentPool {
 public:
  static void Declare(Engine::ClassBuilder& c) { c.Field("Maximum", &AbstractComponentPool::m_Maximum); }

  // All elements but the last child.
  int GetCount() {
    if (m_Count < 0) m_Count = std::max(CountChildren() - 1, 0);
    return m_Count;
  }
  // No copy is made once there are more; 0 for no limit.
  int GetMaximum() const { return m_Maximum; }

  T* Depool() override {
    // Counted before the first one leaves.
    int count = GetCount();
    T* element = GetFirstElement();
    if (element && CountChildren() < 2) {
      if (m_Maximum > 0 && count > m_Maximum) return nullptr;
      std::string name = element->GetName();
      element = &Engine::Clone(*element, &GetSceneObject());
      element->SetName(std::move(name));
      ++m_Count;
    }
    if (!element) return nullptr;
    element->GetSceneObject().SetParent(GetSceneObject().GetParent());
    static_cast<IComponentPoolElement*>(element)->OnDepool(*this);
    return element;
  }
  virtual void Repool(T* element) {
    if (!element) return;
    element->GetSceneObject().SetParent(&GetSceneObject());
    static_cast<IComponentPoolElement*>(element)->OnRepool(*this);
  }
  virtual void Cleanup(T&) { m_Count = std::max(GetCount() - 1, 0); }

  // An element of another type is refused with an exception.
  void Repool(IComponentPoolElement* element) final {
    if (element) Repool(&dynamic_cast<T&>(*element));
  }
  void Cleanup(IComponentPoolElement& element) final { Cleanup(dynamic_cast<T&>(element)); }

 private:
  int CountChildren() const {
    int count = 0;
    for (size_t i = 0; i < GetSceneObject().GetChildCount(); ++i)
      count += !GetSceneObject().GetChild(i).IsBeingDestroyed();
    return count;
  }
  T* GetFirstElement() const {
    for (size_t i = 0; i < GetSceneObject().GetChildCount(); ++i)
      if (Engine::SceneObject& child = GetSceneObject().GetChild(i); !child.IsBeingDestroyed())
        return child.GetComponent<T>();
    return nullptr;
  }

  // Below 0 until it was counted.
  int m_Count = -1;
  int m_Maximum = 0;
};

}  // namespace KippoUtils
