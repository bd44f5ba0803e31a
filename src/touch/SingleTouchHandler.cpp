/*
 * Hands each touch to the single-touch observers in the order of their bindings and keeps track of
 * who holds it. A beginning touch is offered through OfferBegan; later phases go to its holders
 * through TellHolders. A touch that was never held then goes through OfferUnbound, and what nobody
 * swallowed is returned. Observers may cause a cancellation from inside a call, so a dispatch can
 * run within another; the touch's m_IsFinished and m_AskedBinding carry the state between the two.
 */
#include "touch/SingleTouchHandler.h"

#include <stdexcept>

#include "utils/components/ObserverCall.h"

using namespace Engine;
using KippoUtils::CallObserver;

namespace KippoTouch {
namespace {

bool IsLastPhase(TouchPhase phase) { return phase == TouchPhase::Ended || phase == TouchPhase::Cancelled; }

// What a holder is told in each phase but the first.
auto HolderCall(TouchPhase phase) {
  switch (phase) {
    case TouchPhase::Ended:
      return &ISingleTouchObserver::OnTouchEnded;
    case TouchPhase::Cancelled:
      return &ISingleTouchObserver::OnTouchCancelled;
    default:
      return &ISingleTouchObserver::OnTouchMoved;
  }
}

auto UnboundCall(TouchPhase phase) {
  switch (phase) {
    case TouchPhase::Began:
      return &IUnboundSingleTouchObserver::OnUnboundTouchBegan;
    case TouchPhase::Ended:
      return &IUnboundSingleTouchObserver::OnUnboundTouchEnded;
    case TouchPhase::Cancelled:
      return &IUnboundSingleTouchObserver::OnUnboundTouchCancelled;
    default:
      return &IUnboundSingleTouchObserver::OnUnboundTouchMoved;
  }
}

}  // namespace

void SingleTouchHandler::Add(const Ref<ISingleTouchObserver>& observer, int priority, bool swallowsTouches) {
  auto binding = m_Bindings.Find(observer);
  // Adding an observer again reuses its binding, so it keeps the touches that it holds while its
  // settings change.
  if (!binding) binding = std::make_shared<SingleTouchBinding>(observer);
  binding->SetSwallowsTouches(swallowsTouches);
  if (binding->GetPriority() != priority) {
    binding->SetPriority(priority);
    // The place in the list depends on the priority, so the order must be renewed.
    m_Bindings.SetDirty();
  }
  m_Bindings.Add(binding);
}

void SingleTouchHandler::Remove(const Ref<ISingleTouchObserver>& observer) {
  if (auto binding = m_Bindings.Find(observer)) m_Bindings.Remove(binding);
}

void SingleTouchHandler::Clear() {
  if (IsLocked()) throw std::logic_error("Dispatcher is locked.");
  m_Bindings.Clear();
}

std::vector<Touch*> SingleTouchHandler::Dispatch(TouchPhase phase, std::span<Touch* const> touches) {
  std::vector<Touch*> unswallowed;
  BindingList<SingleTouchBinding>::Lock lock(m_Bindings);
  for (Touch* touch : touches) {
    if (touch->m_IsFinished) continue;
    // Set before any observer is called: if one of them sets off another cancellation, the inner
    // dispatch skips this touch.
    touch->m_IsFinished = IsLastPhase(phase);
    bool isSwallowed = phase == TouchPhase::Began ? OfferBegan(*touch) : TellHolders(phase, *touch);
    // HasEverBeenBound can be set back to false while a touch is still held. It is then offered
    // here as well, even if a holder has just swallowed it.
    if (!IsCancelledMeanwhile(phase, *touch) && !touch->HasEverBeenBound())
      isSwallowed |= OfferUnbound(phase, *touch);
    if (!IsCancelledMeanwhile(phase, *touch) && !isSwallowed) unswallowed.push_back(touch);
  }
  return unswallowed;
}

bool SingleTouchHandler::IsCancelledMeanwhile(TouchPhase phase, const Touch& touch) {
  // This dispatch finishes a touch only in a last phase. If it is finished during Began or a move,
  // an inner dispatch has done it.
  return touch.m_IsFinished && !IsLastPhase(phase);
}

bool SingleTouchHandler::OfferBegan(Touch& touch) {
  for (const auto& binding : m_Bindings) {
    if (m_Bindings.IsLeaving(binding) || !binding->IsActive()) continue;
    bool isAccepted = Offer(*binding, binding->GetObserver(), &ISingleTouchObserver::OnTouchBegan, touch);
    if (touch.m_IsFinished) return false;
    // A taker that doesn't swallow lets the touch go on, so several can hold it. With A not
    // swallowing, then B swallowing, then C, all willing: A and B hold it and C is never asked.
    if (isAccepted && binding->SwallowsTouches()) return true;
  }
  return false;
}

bool SingleTouchHandler::TellHolders(TouchPhase phase, Touch& touch) {
  bool isSwallowed = false;
  for (const auto& binding : m_Bindings) {
    // It lets go before it is told of the end: whatever the observer does then, it is told only once.
    bool isHolder = IsLastPhase(phase) ? binding->LetGo(touch) : binding->Holds(touch);
    // The touch is let go above even if the binding is leaving. Unlike the offers, this doesn't
    // ask IsActive: an inactive holder still hears how its touch goes on.
    if (!isHolder || m_Bindings.IsLeaving(binding)) continue;
    CallObserver(binding->GetObserver(), HolderCall(phase), touch);
    isSwallowed |= binding->SwallowsTouches();
  }
  return isSwallowed;
}

bool SingleTouchHandler::OfferUnbound(TouchPhase phase, Touch& touch) {
  for (const auto& binding : m_Bindings) {
    const auto& observer = binding->GetUnboundObserver();
    if (!observer || m_Bindings.IsLeaving(binding) || !binding->IsActive()) continue;
    bool isAccepted;
    if (IsLastPhase(phase)) {
      // This observer is in the middle of answering an offer of the same touch. Offer tells it of
      // the cancellation once it has answered.
      if (touch.m_AskedBinding == binding.get()) continue;
      isAccepted = CallObserver(observer, UnboundCall(phase), touch);
      // There is nothing left to hold, so Take isn't called. The mark tells an interrupted Offer
      // further out that the end has been dealt with.
      if (isAccepted) touch.SetHasEverBeenBound(true);
    } else {
      isAccepted = Offer(*binding, observer, UnboundCall(phase), touch);
      if (touch.m_IsFinished) return false;
    }
    if (isAccepted && binding->SwallowsTouches()) return true;
  }
  return false;
}

// Asks first and gives the touch afterwards, so during the question the binding doesn't hold it
// yet. If the touch was cancelled meanwhile, it is not taken: an observer that said yes gets
// OnTouchCancelled, and one that said no gets the unbound cancellation, unless somebody has held
// the touch or claimed its end.
template <class Observer>
bool SingleTouchHandler::Offer(SingleTouchBinding& binding, const Ref<Observer>& observer,
                               bool (Observer::*question)(Touch&), Touch& touch) {
  touch.m_AskedBinding = &binding;
  bool isAccepted = CallObserver(observer, question, touch);
  touch.m_AskedBinding = nullptr;
  if (!touch.m_IsFinished) {
    if (isAccepted) binding.Take(touch);
  } else if (isAccepted) {
    CallObserver(binding.GetObserver(), &ISingleTouchObserver::OnTouchCancelled, touch);
  } else if (!touch.HasEverBeenBound()) {
    CallObserver(binding.GetUnboundObserver(), &IUnboundSingleTouchObserver::OnUnboundTouchCancelled, touch);
  }
  return isAccepted;
}

}  // namespace KippoTouch
