#pragma once

#include <span>

#include "touch/BindingList.h"
#include "touch/IMultiTouchObserver.h"

namespace KippoTouch {

using MultiTouchBinding = TouchBinding<IMultiTouchObserver>;

// Shows each IMultiTouchObserver all touches of a phase at once. Nobody holds or swallows them here.
class MultiTouchHandler {
 public:
  // An observer that is registered already keeps its priority.
  void Add(const Engine::Ref<IMultiTouchObserver>& observer, int priority);
  void Remove(const Engine::Ref<IMultiTouchObserver>& observer);
  // Forgets all observers. Throws while a dispatch runs.
  void Clear();
  bool IsLocked() const { return m_Bindings.IsLocked(); }

  // Answers the list that it was given.
  std::span<Touch* const> Dispatch(TouchPhase phase, std::span<Touch* const> touches);

 private:
  BindingList<MultiTouchBinding> m_Bindings;
};

}  // namespace KippoTouch
