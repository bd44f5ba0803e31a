#pragma once

#include <algorithm>
#include <memory>
#include <vector>

#include "touch/TouchBinding.h"

namespace KippoTouch {

// The registered observers of one kind, in the order in which they are asked. Observers may register, change
// and leave while the list is walked: what they ask for waits until the last lock is gone, and the last wish
// counts.
template <class Binding>
class BindingList {
 public:
  using Pointer = std::shared_ptr<Binding>;

  // Hold one while walking the list.
  class Lock {
   public:
    explicit Lock(BindingList& list) : m_List(list) {
      if (!m_List.IsLocked()) m_List.Sort();
      ++m_List.m_LockCount;
    }
    ~Lock() {
      if (--m_List.m_LockCount == 0) m_List.ApplyChanges();
    }
    Lock(const Lock&) = delete;
    Lock& operator=(const Lock&) = delete;

   private:
    BindingList& m_List;
  };
  bool IsLocked() const { return m_LockCount > 0; }

  auto begin() const { return m_Bindings.begin(); }
  auto end() const { return m_Bindings.end(); }
  // Whether the binding is to be skipped: its observer has left during this walk.
  bool IsLeaving(const Pointer& binding) const { return Contains(m_BindingsToRemove, binding); }

  // The binding of the observer, also one that is still to be added or removed. May be null.
  template <class Observer>
  Pointer Find(const Engine::Ref<Observer>& observer) const {
    if (const Pointer* listed =
            FindListed([&](const Pointer& other) { return other->GetObserver() == observer; }))
      return *listed;
    for (const auto* list : {&m_BindingsToAdd, &m_BindingsToRemove})
      for (const Pointer& binding : *list)
        if (binding->GetObserver() == observer) return binding;
    return nullptr;
  }
  void Add(const Pointer& binding) {
    std::erase(m_BindingsToRemove, binding);
    if (FindListed([&](const Pointer& other) { return other == binding; }) ||
        Contains(m_BindingsToAdd, binding))
      return;
    (IsLocked() ? m_BindingsToAdd : m_Bindings).push_back(binding);
    m_IsDirty = true;
  }
  void Remove(const Pointer& binding) {
    std::erase(m_BindingsToAdd, binding);
    if (!IsLocked())
      std::erase(m_Bindings, binding);
    else if (!IsLeaving(binding))
      m_BindingsToRemove.push_back(binding);
  }
  // Call it after the priority of a binding has changed.
  void SetDirty() { m_IsDirty = true; }
  // Not while it is locked.
  void Clear() { m_Bindings.clear(); }

 private:
  static bool Contains(const std::vector<Pointer>& list, const Pointer& binding) {
    return std::ranges::find(list, binding) != list.end();
  }
  // Searches outwards from the last hit: when a piece comes to the front, hundreds of neighbours change their
  // priority one after the other.
  template <class Test>
  const Pointer* FindListed(const Test& isIt) const {
    const size_t count = m_Bindings.size(), start = std::min(m_LastFound, count);
    for (size_t distance = 0; distance < std::max(start, count - start); ++distance)
      for (size_t i : {start + distance, start - distance - 1})
        if (i < count && isIt(m_Bindings[i])) return &m_Bindings[m_LastFound = i];
    return nullptr;
  }
  void Sort() {
    if (!m_IsDirty) return;
    m_IsDirty = false;
    std::erase_if(m_Bindings, [](const Pointer& binding) { return !binding->GetObserver(); });
    std::ranges::sort(m_Bindings,
                      [](const Pointer& a, const Pointer& b) { return Binding::Compare(*a, *b) < 0; });
  }
  void ApplyChanges() {
    m_Bindings.insert(m_Bindings.end(), m_BindingsToAdd.begin(), m_BindingsToAdd.end());
    m_BindingsToAdd.clear();
    for (const Pointer& binding : m_BindingsToRemove) std::erase(m_Bindings, binding);
    m_BindingsToRemove.clear();
  }

  std::vector<Pointer> m_Bindings, m_BindingsToAdd, m_BindingsToRemove;
  mutable size_t m_LastFound = 0;
  int m_LockCount = 0;
  bool m_IsDirty = false;
};

}  // namespace KippoTouch
