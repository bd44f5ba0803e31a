/*
 * Turns the input of each frame into touches and hands them out phase by phase. OnFrame first
 * moves the known touches on, then frees old ones, then adds new ones, and only then calls
 * observers. Single-touch observers come first, and what their handler returns goes to the
 * multi-touch observers. Touches that are over move to m_FormerTouches, which keeps pointers to
 * them valid until a later frame.
 */
#include "touch/TouchDispatcher.h"

#include <algorithm>

#include "engine/frame/World.h"
#include "engine/input/Input.h"

using namespace Engine;

namespace KippoTouch {

TouchDispatcherState TouchDispatcher::GetState() {
  World* world = World::CurrentOrNull();
  return world && world->IsQuitting() ? TouchDispatcherState::Quit : TouchDispatcherState::Unknown;
}

void TouchDispatcher::Add(const Ref<ISingleTouchObserver>& observer, int priority, bool swallowsTouches) {
  m_SingleTouchHandler.Add(observer, priority, swallowsTouches);
}
void TouchDispatcher::Remove(const Ref<ISingleTouchObserver>& observer) {
  m_SingleTouchHandler.Remove(observer);
}
void TouchDispatcher::Add(const Ref<IMultiTouchObserver>& observer, int priority) {
  m_MultiTouchHandler.Add(observer, priority);
}
void TouchDispatcher::Remove(const Ref<IMultiTouchObserver>& observer) {
  m_MultiTouchHandler.Remove(observer);
}

// The observers go first, so nobody is told that the touches are cancelled; only the phase shows
// it to those who still keep one.
void TouchDispatcher::Clear() {
  // One that is locked throws before anything is lost.
  if (m_SingleTouchHandler.IsLocked()) m_SingleTouchHandler.Clear();
  m_MultiTouchHandler.Clear();
  m_SingleTouchHandler.Clear();
  for (auto& touch : m_Touches) {
    if (!touch->IsCancelledOrEnded()) touch->m_Phase = TouchPhase::Cancelled;
    m_FormerTouches.push_back(std::move(touch));
  }
  m_Touches.clear();
}

void TouchDispatcher::OnCreate() {
  m_IsInstance = GetInstance() == this;
  if (!m_IsInstance) Destroy(&GetSceneObject());
}

// Takes the touches out of the list before it calls anybody, so an OnFrame that is still handing
// out phases finds none left for the next phase.
void TouchDispatcher::OnDisable() {
  if (!m_IsInstance) return;
  std::vector<Touch*> touches;
  for (auto& touch : m_Touches) {
    // Whoever is told of an end right now, or was in this frame, is not told again.
    if (!touch->m_IsFinished) {
      touch->m_Phase = TouchPhase::Cancelled;
      touches.push_back(touch.get());
    }
    m_FormerTouches.push_back(std::move(touch));
  }
  m_Touches.clear();
  Dispatch(TouchPhase::Cancelled, touches);
}

void TouchDispatcher::OnFrame() {
  if (!m_IsInstance) return;
  RefreshTouches();
  // Frees what nobody refers to any more. This must stay ahead of the dispatch, during which raw
  // pointers to former touches may be in use.
  std::erase_if(m_FormerTouches, [](const auto& touch) { return touch->m_RefCount == 0; });
  AddNewTouches();
  // Ends come before beginnings. If finger 2 is lifted and another finger gets number 2 in the
  // same frame, the old touch is cancelled before the new one is offered.
  for (TouchPhase phase : {TouchPhase::Cancelled, TouchPhase::Ended, TouchPhase::Stationary,
                           TouchPhase::Moved, TouchPhase::Began}) {
    m_PhaseTouches.clear();
    for (const auto& touch : m_Touches)
      if (touch->GetPhase() == phase) m_PhaseTouches.push_back(touch.get());
    Dispatch(phase, m_PhaseTouches);
  }
  m_PhaseTouches.clear();
}

// Moves the touches on to this frame.
void TouchDispatcher::RefreshTouches() {
  for (auto& touch : m_Touches)
    if (touch->IsCancelledOrEnded()) m_FormerTouches.push_back(std::move(touch));
  // The moves above left null pointers behind, which the next loop would follow.
  std::erase(m_Touches, nullptr);
  for (const auto& touch : m_Touches) {
    if (touch->GetIdentifier() == Touch::MouseIdentifier) {
      // A press of a button that is held already means that it was up in between.
      bool isHeld = Input::IsMouseHeld() && !Input::IsMousePressed();
      touch->m_Phase = isHeld                      ? TouchPhase::Moved
                       : Input::IsMouseCancelled() ? TouchPhase::Cancelled
                                                   : TouchPhase::Ended;
      touch->MoveTo(Input::GetMousePosition());
      continue;
    }
    auto fingers = Input::GetFingers();
    // One that begins is another finger, which got the number of this one.
    auto finger = std::ranges::find_if(fingers, [&](const Finger& other) {
      return other.Identifier == touch->GetIdentifier() && other.Phase != FingerPhase::Began;
    });
    if (finger == fingers.end()) {
      touch->m_Phase = TouchPhase::Cancelled;
    } else {
      touch->m_Phase = static_cast<TouchPhase>(finger->Phase);
      touch->MoveTo(finger->Position);
    }
  }
}

void TouchDispatcher::AddNewTouches() {
  auto isKnown = [this](int identifier) {
    return std::ranges::any_of(m_Touches, [=](const auto& t) { return t->GetIdentifier() == identifier; });
  };
  // A finger that begins is added even if its number is known, as the old touch with that number
  // is still listed as cancelled. One that is down but unknown is added too, for instance after
  // the dispatcher was off.
  for (const Finger& finger : Input::GetFingers())
    if (finger.Phase == FingerPhase::Began || !isKnown(finger.Identifier))
      m_Touches.push_back(std::make_unique<Touch>(finger.Identifier, finger.Position));
  if (Input::IsMousePressed() && Input::GetFingers().empty())
    m_Touches.push_back(std::make_unique<Touch>(Touch::MouseIdentifier, Input::GetMousePosition()));
}

void TouchDispatcher::Dispatch(TouchPhase phase, std::span<Touch* const> touches) {
  m_MultiTouchHandler.Dispatch(phase, m_SingleTouchHandler.Dispatch(phase, touches));
}

}  // namespace KippoTouch
