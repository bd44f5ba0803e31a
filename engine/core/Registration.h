#pragma once

#include <type_traits>

#include "engine/core/As.h"

namespace Engine {

// Tells Component::RegisterWith how to register with a class: pairs of methods that add and remove, each of
// which takes its member as a reference, a pointer or a Ref. A component is added by every pair that fits it.
//
//   void AddDriver(ISocketDriver& driver);
//   void RemoveDriver(ISocketDriver& driver);
//   ...
//   using Registration = Engine::AddAndRemove<&SocketManager::AddDriver, &SocketManager::RemoveDriver,
//                                             &SocketManager::AddAcceptor, &SocketManager::RemoveAcceptor>;
template <auto Add, auto Remove, auto... More>
class AddAndRemove {
 public:
  using Undo = void (*)(void* manager, Object& member);

  // Adds the member, and calls added(undo) for each pair that took it. False when none did.
  template <class Manager, class Added, class... Arguments>
  static bool Register(Manager& manager, Object& member, const Added& added, const Arguments&... arguments) {
    bool isTaken = false;
    if constexpr (std::is_invocable_v<decltype(Add), Manager&, decltype(Pass(nullptr)), Arguments...>) {
      if (Member* part = Cast<Member>(&member)) {
        added(Undo(&Unregister<Manager>));
        (manager.*Add)(Pass(part), arguments...);
        isTaken = true;
      }
    }
    if constexpr (sizeof...(More) > 0)
      isTaken |= AddAndRemove<More...>::Register(manager, member, added, arguments...);
    return isTaken;
  }

 private:
  template <class Class, class Result, class T>
  static T* MemberOf(Result (Class::*)(T&));
  template <class Class, class Result, class T>
  static T* MemberOf(Result (Class::*)(T*));
  template <class Class, class Result, class T>
  static T* MemberOf(Result (Class::*)(const Ref<T>&));
  using Member = std::remove_pointer_t<decltype(MemberOf(Remove))>;

  static decltype(auto) Pass(Member* member) {
    if constexpr (std::is_invocable_v<decltype(Remove), ClassOf<Remove>&, Member&>)
      return *member;
    else
      return member;
  }
  template <class Manager>
  static void Unregister(void* manager, Object& member) {
    (static_cast<Manager*>(manager)->*Remove)(Pass(Cast<Member>(&member)));
  }
};

}  // namespace Engine
