#pragma once

#include <cstdint>
#include <utility>

namespace Engine {

// Counts up with every new world.
uint64_t CurrentWorldNumber();

// A static value that starts afresh with every world, so that nothing of one run reaches the next:
//
//   inline static PerWorld<TouchDispatcherState> s_State{TouchDispatcherState::Unknown};
template <class T>
class PerWorld {
 public:
  explicit PerWorld(T initial = T()) : m_Initial(std::move(initial)), m_Value(m_Initial) {}

  T& Get() const {
    if (m_World != CurrentWorldNumber()) {
      m_World = CurrentWorldNumber();
      m_Value = m_Initial;
    }
    return m_Value;
  }
  T& operator*() const { return Get(); }
  T* operator->() const { return &Get(); }
  PerWorld& operator=(T value) {
    Get() = std::move(value);
    return *this;
  }

 private:
  T m_Initial;
  mutable T m_Value;
  mutable uint64_t m_World = 0;
};

}  // namespace Engine
