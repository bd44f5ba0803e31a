#pragma once

#include <memory>
#include <vector>

#include "engine/core/Registration.h"
#include "engine/scene/Singleton.h"
#include "touch/MultiTouchHandler.h"
#include "touch/SingleTouchHandler.h"

namespace KippoTouch {

enum class TouchDispatcherState { Unknown = 0, Quit = 1 };

// The singleton that hands every finger, and the mouse, to those who want it.
//
// Observers register with a priority. A new touch is offered to them, highest priority first. Who answers
// true holds the touch and is told of its moves and, exactly once, of its end or cancellation. A holder that
// swallows touches keeps this one from everybody after it. Touches that nobody has ever held are offered to
// the IUnboundSingleTouchObservers again in every frame. IMultiTouchObservers see what was not swallowed.
//
// Observers may register, change, leave, or switch the dispatcher off inside any call. Changes count from the
// next phase of the same frame on. An observer that leaves while it holds a touch hears no more of it, and
// nobody else is offered the touch.
//
// Disabling this component cancels all touches and switches touch off for the whole app. Fingers that are
// still down when it is enabled again begin anew.
class TouchDispatcher final : public Engine::PersistentSingleton<TouchDispatcher> {
 public:
  // Before the components of the scenes, however often it was switched off and on: they see a touch in its
  // frame.
  static constexpr int CallbackOrder = -900;

  static TouchDispatcherState GetState();

  // Registers the observer, or changes how it is registered.
  void Add(const Engine::Ref<ISingleTouchObserver>& observer, int priority, bool swallowsTouches);
  void Remove(const Engine::Ref<ISingleTouchObserver>& observer);
  // An observer that is registered already keeps its priority.
  void Add(const Engine::Ref<IMultiTouchObserver>& observer, int priority);
  void Remove(const Engine::Ref<IMultiTouchObserver>& observer);
  // Components write RegisterWith(TouchDispatcher::GetInstance(), priority, swallowsTouches); without the
  // last argument they observe multi-touch.
  template <class Observer, class... Arguments>
  using Method = void (TouchDispatcher::*)(const Engine::Ref<Observer>&, Arguments...);
  using Registration =
      Engine::AddAndRemove<static_cast<Method<ISingleTouchObserver, int, bool>>(&TouchDispatcher::Add),
                           static_cast<Method<ISingleTouchObserver>>(&TouchDispatcher::Remove),
                           static_cast<Method<IMultiTouchObserver, int>>(&TouchDispatcher::Add),
                           static_cast<Method<IMultiTouchObserver>>(&TouchDispatcher::Remove)>;
  // Forgets all observers and touches. Throws inside an observer's call.
  void Clear();

  size_t GetTouchCount() const { return m_Touches.size(); }

  void OnCreate() override;
  void OnDisable() override;
  void OnFrame() override;

 private:
  void RefreshTouches();
  void AddNewTouches();
  void Dispatch(TouchPhase phase, std::span<Touch* const> touches);

  // A second dispatcher does nothing but go.
  bool m_IsInstance = false;
  SingleTouchHandler m_SingleTouchHandler;
  MultiTouchHandler m_MultiTouchHandler;
  // In the order in which they began.
  std::vector<std::unique_ptr<Touch>> m_Touches;
  // Those that are over. Observers may still be busy with them in this frame, or keep them in a TouchRef.
  std::vector<std::unique_ptr<Touch>> m_FormerTouches;
  // Those of the phase that is being handed out; kept to spare allocations.
  std::vector<Touch*> m_PhaseTouches;
};

}  // namespace KippoTouch
