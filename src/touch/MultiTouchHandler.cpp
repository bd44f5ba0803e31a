/*
 * Keeps the multi-touch observers and calls each active one with the whole group of touches in a
 * phase. Dispatch picks the observer method by phase and walks the bindings under a lock, while
 * the group shrinks if an observer's call changes the phase of some touches.
 */
#include "touch/MultiTouchHandler.h"

#include <stdexcept>

#include "utils/components/ObserverCall.h"

using namespace Engine;
using KippoUtils::CallObserver;

namespace KippoTouch {
namespace {

auto ObserverMethod(TouchPhase phase) {
  switch (phase) {
    case TouchPhase::Began:
      return &IMultiTouchObserver::OnTouchesBegan;
    case TouchPhase::Ended:
      return &IMultiTouchObserver::OnTouchesEnded;
    case TouchPhase::Cancelled:
      return &IMultiTouchObserver::OnTouchesCancelled;
    default:
      // Moved and Stationary share this method.
      return &IMultiTouchObserver::OnTouchesMoved;
  }
}

}  // namespace

void MultiTouchHandler::Add(const Ref<IMultiTouchObserver>& observer, int priority) {
  auto binding = m_Bindings.Find(observer);
  if (!binding) {
    binding = std::make_shared<MultiTouchBinding>(observer);
    binding->SetPriority(priority);
  }
  m_Bindings.Add(binding);
}

void MultiTouchHandler::Remove(const Ref<IMultiTouchObserver>& observer) {
  if (auto binding = m_Bindings.Find(observer)) m_Bindings.Remove(binding);
}

void MultiTouchHandler::Clear() {
  if (IsLocked()) throw std::logic_error("Handler is locked.");
  m_Bindings.Clear();
}

std::span<Touch* const> MultiTouchHandler::Dispatch(TouchPhase phase, std::span<Touch* const> touches) {
  if (touches.empty()) return touches;
  BindingList<MultiTouchBinding>::Lock lock(m_Bindings);
  // Touches are dropped from this copy only; the caller gets its own list back whole.
  std::vector<Touch*> shown(touches.begin(), touches.end());
  for (const auto& binding : m_Bindings) {
    // An earlier observer in this same loop may have removed or switched off this one.
    if (m_Bindings.IsLeaving(binding) || !binding->IsActive()) continue;
    CallObserver(binding->GetObserver(), ObserverMethod(phase), shown);
    // An observer that switches the dispatcher off ends touches that the next one has not seen yet.
    std::erase_if(shown, [phase](const Touch* touch) { return touch->GetPhase() != phase; });
    // If the first observer has all touches cancelled during Began, none is left in that phase,
    // and the rest are not called with an empty list.
    if (shown.empty()) break;
  }
  return touches;
}

}  // namespace KippoTouch
