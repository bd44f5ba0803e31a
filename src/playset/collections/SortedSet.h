#pragma once

#include <type_traits>
#include <vector>

#include "engine/core/Ref.h"

namespace KippoPlayset::Utils::Collections {

// What all SortedSets share, compiled once.
class SortedSetBase {
 protected:
  using Owner = Engine::Ref<Engine::Referable>;

  void Add(const Owner& owner, void* item, int priority);
  void Remove(const Owner& owner);
  bool Contains(const Owner& owner) const;
  size_t GetCount() const;
  // Until visit answers true.
  void Walk(bool (*visit)(void* item, const void* data), const void* data);

 private:
  struct Entry {
    Owner Member;
    void* Item;
    int Priority;
  };
  size_t GetInsertionIndex(int priority) const;

  std::vector<Entry> m_Contents;
  // The snapshots of the walks under way, one behind the other. It keeps its memory between frames.
  std::vector<Entry> m_Walked;
};

// A priority registry of weak references: the drivers or acceptors of a manager, highest priority first.
// Among equals the binary search for the place decides: A, B, C and D, added in this order, come as C, D, B,
// A.
//
// It may be changed while it is walked: who leaves is passed over at once, who joins waits for the next walk.
// A member that throws is logged and does not stop the others. A walk allocates nothing in a steady frame.
template <class T>
class SortedSet : private SortedSetBase {
 public:
  // A member keeps its place and its priority.
  void Add(T& item, int priority) { SortedSetBase::Add(Owner(ToReferable(item)), &item, priority); }
  void Remove(T& item) { SortedSetBase::Remove(Owner(ToReferable(item))); }
  bool Contains(T& item) const { return SortedSetBase::Contains(Owner(ToReferable(item))); }
  using SortedSetBase::GetCount;

  //   m_Drivers.ForEach([](ISpotDriver& driver) { driver.UpdateDriver(); });
  template <class Visit>
  void ForEach(const Visit& visit) {
    FindFirst([&](T& item) {
      visit(item);
      return false;
    });
  }
  // The first answer that is not null or false; those behind it are not asked.
  template <class Ask>
  auto FindFirst(const Ask& ask) {
    std::invoke_result_t<Ask, T&> answer{};
    const auto step = [&](T& item) { return static_cast<bool>(answer = ask(item)); };
    using Step = decltype(step);
    Walk([](void* item, const void* data) { return (*static_cast<Step*>(data))(*static_cast<T*>(item)); },
         &step);
    return answer;
  }

 private:
  static Engine::Referable* ToReferable(T& item) { return &dynamic_cast<Engine::Referable&>(item); }
};

}  // namespace KippoPlayset::Utils::Collections
