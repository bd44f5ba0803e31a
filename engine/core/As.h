#pragma once

#include <functional>
#include <type_traits>

#include "engine/core/ClassInfo.h"

// Null-safe casts and calls. An item is an object or an interface of one, given in any form: as a pointer, a
// reference, a Ref or a cached look-up.
namespace Engine {

// The item as a plain pointer; null when there is none.
template <class Item>
auto* PointerTo(const Item& item) {
  if constexpr (std::is_null_pointer_v<Item>)
    return static_cast<Object*>(nullptr);
  else if constexpr (std::is_pointer_v<Item>)
    return const_cast<std::remove_const_t<std::remove_pointer_t<Item>>*>(item);
  else if constexpr (requires { item.operator->(); })
    return PointerTo(item.Get());
  else
    return const_cast<Item*>(&item);
}

// The item as a T, a class or an interface; null when it is none or no T. It is the item itself that must be
// one: its other components are not searched. Main thread only.
template <class T, class Item>
T* As(const Item& item) {
  auto* pointer = PointerTo(item);
  if constexpr (std::is_convertible_v<decltype(pointer), T*>)
    return pointer;
  else if (Object* object = dynamic_cast<Object*>(pointer))
    return Cast<T>(object);
  else
    return dynamic_cast<T*>(pointer);
}

template <class Member, class Class>
Class* ClassOfMember(Member Class::*);
// The class that declares a member.
template <auto Member>
using ClassOf = std::remove_pointer_t<decltype(ClassOfMember(Member))>;

// Calls a method on the item if that has it, and else answers null, false or 0. A reference comes back as a
// pointer. Each look-up of a ...Util is one such line:
//
//   Grabbable* GetGrabbable(const auto& item) { return Ask<&IGrabbable::GetGrabbable>(item); }
//   bool IsGrabbed(const auto& item) { return Ask<&Grabbable::IsGrabbed>(GetGrabbable(item)); }
template <auto Method, class Item, class... Arguments>
auto Ask(const Item& item, Arguments&&... arguments) {
  auto* target = As<ClassOf<Method>>(item);
  using Result = decltype((target->*Method)(std::forward<Arguments>(arguments)...));
  if constexpr (std::is_reference_v<Result>)
    return target ? &(target->*Method)(std::forward<Arguments>(arguments)...) : nullptr;
  else
    return target ? (target->*Method)(std::forward<Arguments>(arguments)...) : Result();
}

}  // namespace Engine
