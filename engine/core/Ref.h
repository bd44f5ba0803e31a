#pragma once

#include <atomic>
#include <cstddef>
#include <cstdint>
#include <functional>
#include <type_traits>
#include <typeinfo>

namespace Engine {

// The generation counter behind the weak references to one thing. Slots are pooled and never given back, so a
// reference may ask its slot at any time, from any thread.
struct Slot {
  std::atomic<uint32_t> Generation{1};
  Slot* Next = nullptr;
};

// Base of everything that a Ref can point to: all engine objects, tasks and requests, and plain classes
// that want to be referenced.
class Referable {
 public:
  Referable();
  virtual ~Referable();
  Referable(const Referable&) = delete;
  Referable& operator=(const Referable&) = delete;

  Slot* GetSlot() const { return m_Slot; }
  uint32_t GetGeneration() const { return m_Generation; }

 protected:
  // From now on every reference reads as none. The destructor does it at the latest.
  void EndReferences();

 private:
  Slot* m_Slot;
  uint32_t m_Generation;
};

// Thrown when something that is gone is used through a reference.
[[noreturn]] void ThrowMissingReference(const char* type);

// A weak reference to an object, a component or any interface of one. It never dangles: it reads as none once
// its target is gone. It does not keep the target alive. Plain value of 24 bytes; T may be incomplete.
// Two references are equal when they were made of the same thing, also after it is gone, so a dead key is
// still found in a map.
template <class T>
class Ref {
 public:
  constexpr Ref() = default;
  constexpr Ref(std::nullptr_t) {}
  template <class U, class = std::enable_if_t<std::is_convertible_v<U*, T*>>>
  Ref(U* target) {
    if (!target) return;
    const Referable* referable;
    if constexpr (std::is_base_of_v<Referable, U>)
      referable = target;
    else
      referable = dynamic_cast<const Referable*>(target);
    if (!referable) ThrowMissingReference("a thing that cannot be referenced");
    m_Target = target;
    m_Slot = referable->GetSlot();
    m_Generation = referable->GetGeneration();
  }
  template <class U, class = std::enable_if_t<std::is_convertible_v<U*, T*> && !std::is_same_v<U, T>>>
  Ref(const Ref<U>& other) : m_Slot(other.m_Slot), m_Generation(other.m_Generation) {
    // A dead pointer must not be converted: that may read the object's memory.
    if (U* target = other.Get()) m_Target = target;
  }

  // The target, or null when there is none any more. Do not keep the pointer across frames.
  T* Get() const {
    return m_Slot && m_Slot->Generation.load(std::memory_order_acquire) == m_Generation ? m_Target : nullptr;
  }
  explicit operator bool() const { return Get() != nullptr; }
  T* operator->() const { return &**this; }
  std::add_lvalue_reference_t<T> operator*() const {
    T* target = Get();
    if (!target) ThrowMissingReference(typeid(Ref).name());
    return *target;
  }

  friend bool operator==(const Ref& a, const Ref& b) {
    return a.m_Slot == b.m_Slot && a.m_Generation == b.m_Generation;
  }
  friend bool operator==(const Ref& a, std::nullptr_t) { return !a; }
  friend bool operator==(const Ref& a, const T* b) { return a.Get() == b; }
  size_t Hash() const { return std::hash<const void*>()(m_Slot) * 31 + m_Generation; }

 private:
  template <class U>
  friend class Ref;
  T* m_Target = nullptr;
  Slot* m_Slot = nullptr;
  uint32_t m_Generation = 0;
};

}  // namespace Engine

template <class T>
struct std::hash<Engine::Ref<T>> {
  size_t operator()(const Engine::Ref<T>& ref) const { return ref.Hash(); }
};
