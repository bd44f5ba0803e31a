#pragma once

#include "engine/core/PerWorld.h"
#include "engine/scene/Component.h"

namespace KippoTouch {

// A registered observer: a component or any other referable thing.
template <class Observer>
class TouchBinding {
 public:
  explicit TouchBinding(const Engine::Ref<Observer>& observer)
      : m_Identifier(s_UniqueIdentifier.Get()++),
        m_Observer(observer),
        m_Component(dynamic_cast<Engine::Component*>(observer.Get())) {}

  int GetIdentifier() const { return m_Identifier; }
  const Engine::Ref<Observer>& GetObserver() const { return m_Observer; }
  int GetPriority() const { return m_Priority; }
  void SetPriority(int priority) { m_Priority = priority; }

  // Whether new touches are offered to it.
  bool IsActive() const {
    const Engine::Component* component = m_Component.Get();
    return !component || (component->GetSceneObject().IsActive() && !component->IsBeingDestroyed());
  }

  // Below 0 when the first is asked before the second: the one of higher priority, then the older one.
  static int Compare(const TouchBinding& binding, const TouchBinding& other) {
    if (binding.m_Priority != other.m_Priority) return binding.m_Priority > other.m_Priority ? -1 : 1;
    return binding.m_Identifier < other.m_Identifier ? -1 : binding.m_Identifier > other.m_Identifier;
  }

 private:
  inline static Engine::PerWorld<int> s_UniqueIdentifier{0};

  int m_Identifier;
  Engine::Ref<Observer> m_Observer;
  Engine::Ref<Engine::Component> m_Component;
  int m_Priority = 0;
};

}  // namespace KippoTouch
