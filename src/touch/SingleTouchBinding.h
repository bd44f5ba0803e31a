#pragma once

#include <algorithm>
#include <vector>

#include "touch/IUnboundSingleTouchObserver.h"
#include "touch/TouchBinding.h"

namespace KippoTouch {

// A registered single-touch observer with the touches that it holds, in the order in which it took them.
class SingleTouchBinding final : public TouchBinding<ISingleTouchObserver> {
 public:
  explicit SingleTouchBinding(const Engine::Ref<ISingleTouchObserver>& observer)
      : TouchBinding(observer),
        m_UnboundObserver(dynamic_cast<IUnboundSingleTouchObserver*>(observer.Get())) {}
  // The observer gets no end of the touches that it still holds.
  ~SingleTouchBinding() {
    for (const auto& touch : m_Touches)
      if (touch) --touch->m_HolderCount;
  }

  // The same observer, or none when it does not want touches that nobody holds.
  const Engine::Ref<IUnboundSingleTouchObserver>& GetUnboundObserver() const { return m_UnboundObserver; }
  // A touch that it takes is kept from those after it.
  bool SwallowsTouches() const { return m_SwallowsTouches; }
  void SetSwallowsTouches(bool swallowsTouches) { m_SwallowsTouches = swallowsTouches; }

  bool Holds(const Touch& touch) const {
    return std::find(m_Touches.begin(), m_Touches.end(), &touch) != m_Touches.end();
  }
  void Take(Touch& touch) {
    touch.m_HasEverBeenBound = true;
    if (Holds(touch)) return;
    m_Touches.push_back(&touch);
    ++touch.m_HolderCount;
  }
  // False when it does not hold the touch.
  bool LetGo(Touch& touch) {
    if (std::erase(m_Touches, &touch) == 0) return false;
    --touch.m_HolderCount;
    return true;
  }

 private:
  Engine::Ref<IUnboundSingleTouchObserver> m_UnboundObserver;
  bool m_SwallowsTouches = true;
  std::vector<TouchRef> m_Touches;
};

}  // namespace KippoTouch
