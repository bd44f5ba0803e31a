/*
 * Declares a component that turns the virtual calls of ITouchAreaObserver into callbacks, so that
 * a class can react to touches without implementing that interface. There is one callback per kind
 * of event, set from outside and called by the matching handler through Pass.
 */
#pragma once

#include "engine/core/Callback.h"
#include "engine/scene/Component.h"
#include "touch/ITouchAreaObserver.h"

namespace KippoTouch {

// Passes what happens to the touch areas on its object on to callbacks, while it is enabled:
//
//   observer.SetTouchDownDelegate(TouchAreaObserver::Delegate::Method<&Door::OnKnock>(*this));
class TouchAreaObserver : public Engine::Component, public virtual ITouchAreaObserver {
 public:
  using Delegate = Engine::Callback<void(TouchArea&, Touch&)>;

  // This is a reference to the stored callback, not a copy: after the next set it shows the new
  // one.
  const Delegate& GetTouchCancelledDelegate() const { return m_TouchCancelledDelegate; }
  // Replaces the callback that was there, so two listeners for the same event can't share one
  // observer.
  void SetTouchCancelledDelegate(Delegate delegate) { m_TouchCancelledDelegate = std::move(delegate); }
  const Delegate& GetTouchDownDelegate() const { return m_TouchDownDelegate; }
  void SetTouchDownDelegate(Delegate delegate) { m_TouchDownDelegate = std::move(delegate); }
  const Delegate& GetTouchEnterDelegate() const { return m_TouchEnterDelegate; }
  void SetTouchEnterDelegate(Delegate delegate) { m_TouchEnterDelegate = std::move(delegate); }
  const Delegate& GetTouchExitDelegate() const { return m_TouchExitDelegate; }
  void SetTouchExitDelegate(Delegate delegate) { m_TouchExitDelegate = std::move(delegate); }
  const Delegate& GetTouchUpDelegate() const { return m_TouchUpDelegate; }
  void SetTouchUpDelegate(Delegate delegate) { m_TouchUpDelegate = std::move(delegate); }

  void OnTouchCancelled(TouchArea& touchArea, Touch& touch) override;
  void OnTouchDown(TouchArea& touchArea, Touch& touch) override;
  void OnTouchEnter(TouchArea& touchArea, Touch& touch) override;
  void OnTouchExit(TouchArea& touchArea, Touch& touch) override;
  void OnTouchUp(TouchArea& touchArea, Touch& touch) override;

 private:
  // The one place where the enabled state is checked; a new handler should go through it too.
  void Pass(const Delegate& delegate, TouchArea& touchArea, Touch& touch) const;

  Delegate m_TouchCancelledDelegate, m_TouchDownDelegate, m_TouchEnterDelegate, m_TouchExitDelegate,
      m_TouchUpDelegate;
};

}  // namespace KippoTouch
