#pragma once

#include <memory>
#include <mutex>
#include <vector>

#include "engine/core/Callback.h"
#include "engine/core/Log.h"

namespace Engine {

// Logs the exception that is being handled, with the listener's owner as its context.
void LogListenerException(const Ref<Referable>& owner);

// A multicast event: calls several listeners in the order of subscription.
//
//   piece.OnTouched.Add<&Counter::OnPieceTouched>(*this);
//   piece.OnTouched.Remove<&Counter::OnPieceTouched>(*this);
//
// A raise goes over a snapshot: a listener added meanwhile waits for the next raise, one removed meanwhile is
// still called unless its owner is gone. Subscribing the same method of the same object again moves it to the
// end. A listener that throws is logged and does not stop the others. Adding and removing is thread-safe;
// raise on the main thread. A component that listens while it is enabled uses Component::Subscribe.
template <class... Arguments>
class Event {
 public:
  using Listener = Callback<void(Arguments...)>;

  template <auto Method, class Owner>
  void Add(Owner& owner) {
    Add(Listener::template Method<Method>(owner));
  }
  template <auto Method, class Owner>
  void Remove(Owner& owner) {
    Remove(Listener::template Method<Method>(owner));
  }
  void Add(Listener listener) { Change(listener, true); }
  void Remove(const Listener& listener) { Change(listener, false); }
  void Clear() {
    std::shared_ptr<const List> old;
    std::lock_guard lock(m_Mutex);
    old.swap(m_Listeners);
  }
  bool IsEmpty() const { return !Snapshot(); }

  void Raise(Arguments... arguments) const {
    auto listeners = Snapshot();
    if (!listeners) return;
    for (const Listener& listener : *listeners) {
      try {
        listener(arguments...);
      } catch (...) {
        LogListenerException(listener.GetOwner());
      }
    }
  }

 private:
  using List = std::vector<Listener>;

  std::shared_ptr<const List> Snapshot() const {
    std::lock_guard lock(m_Mutex);
    return m_Listeners;
  }
  void Change(const Listener& changed, bool add) {
    // What a listener held may use the event when it is released, so that happens after the lock.
    std::shared_ptr<const List> old;
    std::lock_guard lock(m_Mutex);
    auto list = std::make_shared<List>();
    if (m_Listeners)
      for (const Listener& listener : *m_Listeners)
        if (listener && !(listener == changed)) list->push_back(listener);
    if (add) list->push_back(changed);
    old = std::move(m_Listeners);
    m_Listeners = list->empty() ? nullptr : std::move(list);
  }

  mutable std::mutex m_Mutex;
  std::shared_ptr<const List> m_Listeners;
};

}  // namespace Engine
