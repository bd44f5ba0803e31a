#pragma once

#include <algorithm>
#include <vector>

#include "engine/core/Ref.h"

namespace KippoPlayset::Utils::Collections {

// A set of weak references in the order of insertion, so that plays repeat. It may be changed while it is
// walked, and a walk allocates nothing.
template <class T>
class RefSet {
 public:
  // A member keeps its place.
  void Add(T& item) {
    Compact();
    if (!Contains(item)) m_Items.push_back(&item);
  }
  void Remove(const T& item) {
    if (auto found = std::find(m_Items.begin(), m_Items.end(), &item); found != m_Items.end())
      *found = nullptr;
    Compact();
  }
  bool Contains(const T& item) const {
    return std::find(m_Items.begin(), m_Items.end(), &item) != m_Items.end();
  }
  bool IsEmpty() const {
    return std::ranges::none_of(m_Items, [](const Engine::Ref<T>& item) { return item.Get() != nullptr; });
  }

  // Calls visit(T&). What is added meanwhile waits for the next walk; what is removed is not visited any
  // more.
  template <class Visit>
  void ForEach(const Visit& visit) {
    struct Walk {
      int& Count;
      ~Walk() { --Count; }
    } walk{++m_WalkCount};
    for (size_t i = 0, count = m_Items.size(); i < count; ++i)
      if (T* item = m_Items[i].Get()) visit(*item);
  }

 private:
  void Compact() {
    if (m_WalkCount == 0) std::erase(m_Items, nullptr);
  }

  std::vector<Engine::Ref<T>> m_Items;
  int m_WalkCount = 0;
};

}  // namespace KippoPlayset::Utils::Collections
