#pragma once

#include <span>
#include <vector>

#include "touch/BindingList.h"
#include "touch/SingleTouchBinding.h"

namespace KippoTouch {

// Hands touches one by one to the ISingleTouchObservers and remembers who holds which.
class SingleTouchHandler {
 public:
  // See TouchDispatcher.
  void Add(const Engine::Ref<ISingleTouchObserver>& observer, int priority, bool swallowsTouches);
  void Remove(const Engine::Ref<ISingleTouchObserver>& observer);
  // Forgets all observers. Throws while a dispatch runs.
  void Clear();
  bool IsLocked() const { return m_Bindings.IsLocked(); }

  // Answers the touches that nobody swallowed. Those that were cancelled meanwhile, because an observer
  // switched the dispatcher off, are left out.
  std::vector<Touch*> Dispatch(TouchPhase phase, std::span<Touch* const> touches);

 private:
  // Whether an observer has switched the dispatcher off while this phase of the touch is handed out.
  static bool IsCancelledMeanwhile(TouchPhase phase, const Touch& touch);
  // These answer whether the touch was swallowed.
  bool OfferBegan(Touch& touch);
  bool TellHolders(TouchPhase phase, Touch& touch);
  bool OfferUnbound(TouchPhase phase, Touch& touch);
  // Asks one observer whether it takes the touch, and gives it to it. If the touch is cancelled meanwhile,
  // the observer hears of it after its answer.
  template <class Observer>
  static bool Offer(SingleTouchBinding& binding, const Engine::Ref<Observer>& observer,
                    bool (Observer::*question)(Touch&), Touch& touch);

  BindingList<SingleTouchBinding> m_Bindings;
};

}  // namespace KippoTouch
