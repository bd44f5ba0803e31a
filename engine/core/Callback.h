#pragma once

#include <functional>
#include <memory>

#include "engine/core/Ref.h"

namespace Engine {

template <class Signature>
class Callback;

// A delegate, a function to call later: a method of an object, or any function. One that belongs to an object
// does nothing once the object is gone. Two callbacks are equal when they name the same method of the same
// object; one made of a plain function is equal only to its own copies. A method takes all arguments, or
// none.
//
//   Callback<void(int)> done = Callback<void(int)>::Method<&Piece::OnDone>(*this);
template <class... Arguments>
class Callback<void(Arguments...)> {
 public:
  Callback() = default;
  Callback(std::nullptr_t) {}
  // A free function or lambda. Give the owner whenever the function uses an object.
  template <class Function>
    requires std::is_invocable_v<Function, Arguments...>
  Callback(Function function, Ref<Referable> owner = nullptr)
      : m_Owner(owner),
        m_HasOwner(owner != Ref<Referable>()),
        m_Function(std::make_shared<std::function<void(Arguments...)>>(std::move(function))) {}

  template <auto MethodPointer, class Owner>
  static Callback Method(Owner& owner) {
    Callback callback;
    callback.m_Owner = Ref<Referable>(&owner);
    callback.m_HasOwner = true;
    callback.m_Target = static_cast<TargetOf<MethodPointer>>(&owner);
    callback.m_Call = &Call<MethodPointer>;
    return callback;
  }

  // Whether there is something to call.
  explicit operator bool() const { return (m_Call || m_Function) && (!m_HasOwner || m_Owner); }
  // An empty callback does nothing.
  void operator()(Arguments... arguments) const {
    if (!*this) return;
    if (m_Call) {
      m_Call(m_Target, std::forward<Arguments>(arguments)...);
    } else {
      // The function may replace or drop the callback that holds it.
      auto function = m_Function;
      (*function)(std::forward<Arguments>(arguments)...);
    }
  }
  const Ref<Referable>& GetOwner() const { return m_Owner; }

  friend bool operator==(const Callback& a, const Callback& b) {
    return a.m_Owner == b.m_Owner && a.m_Call == b.m_Call && a.m_Function == b.m_Function;
  }

 private:
  // A method is called through the class that declares it, so it is the same for every class derived from
  // that.
  template <class Member, class Class>
  static Class* GetClass(Member Class::*);
  template <auto MethodPointer>
  using TargetOf = decltype(GetClass(MethodPointer));
  template <auto MethodPointer>
  static void Call(void* target, [[maybe_unused]] Arguments... arguments) {
    auto* object = static_cast<TargetOf<MethodPointer>>(target);
    if constexpr (std::is_invocable_v<decltype(MethodPointer), decltype(object)>)
      (object->*MethodPointer)();
    else
      (object->*MethodPointer)(std::forward<Arguments>(arguments)...);
  }

  Ref<Referable> m_Owner;
  bool m_HasOwner = false;
  void* m_Target = nullptr;
  void (*m_Call)(void*, Arguments...) = nullptr;
  std::shared_ptr<std::function<void(Arguments...)>> m_Function;
};

}  // namespace Engine
