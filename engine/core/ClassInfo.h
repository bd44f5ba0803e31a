#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/core/Object.h"

namespace Engine {

class Component;
class CopyContext;
class FieldReader;
class Json;

// One declared field of a class or record.
struct FieldInfo {
  std::string Name;
  // Reads the field of the given owner; problems go to the reader.
  void (*Read)(const FieldInfo&, void* owner, const Json&, FieldReader&);
  // Copies the field from one owner to another; references into the copied tree are turned to the copy.
  void (*Copy)(const FieldInfo&, const void* from, void* to, const CopyContext&);
  // The member pointer, kept as bytes: only these functions know its type.
  alignas(8) unsigned char Member[16];
  // The field as JSON. Null for kinds that are only read, such as references.
  Json (*Write)(const FieldInfo&, const void* owner) = nullptr;
};

// A method that scene files can name, with or without a number or text.
struct MethodInfo {
  std::string Name;
  void (*Call)(const MethodInfo&, Object&, const Json& argument);
  // Whether it can be called with this argument; null for none.
  bool (*Accepts)(const Json& argument);
  alignas(8) unsigned char Method[16];
};

// Reflection, what a class is: its full name ("KippoTouch.TouchArea"), its fields and how to make one. A
// class is known by name once it is registered:
//
//   ENGINE_CLASS(KippoTouch::TouchArea)      // once, in TouchArea.cpp
class ClassInfo {
 public:
  enum Callbacks : uint32_t { Frame = 1, LateFrame = 2, FixedStep = 4, Start = 8, Enable = 16, Disable = 32 };

  template <class T>
  static const ClassInfo& Of() {
    static const ClassInfo* const info = &Register(Make<T>());
    return *info;
  }
  // A registered class by its full name, or null.
  static const ClassInfo* Find(std::string_view fullName);
  static std::vector<const ClassInfo*> All();

  const std::string& GetFullName() const { return m_FullName; }
  std::string_view GetShortName() const;
  std::span<const FieldInfo> GetFields() const { return m_Fields; }
  const FieldInfo* FindField(std::string_view name) const;
  const MethodInfo* FindMethod(std::string_view name) const;
  bool IsComponent() const { return m_IsComponent; }
  // Whether the object is of this class or of one derived from it.
  bool IsInstance(Object* object) const { return m_IsInstance(object); }
  // Which of the frequent callbacks the class overrides.
  uint32_t GetCallbacks() const { return m_Callbacks; }
  // Components of a lower order are called first within each pass of a frame.
  int GetOrder() const { return m_Order; }

  // A new object of this class, or null for an abstract one, such as the base of several assets. The caller
  // owns it.
  std::unique_ptr<Object> Create() const;
  // Where an object of this class has its part of the given interface; see Cast.
  int32_t& OffsetOf(uint32_t interface) const;

  static constexpr int32_t UnknownOffset = INT32_MIN, NoOffset = INT32_MIN + 1;

 private:
  template <class T>
  static ClassInfo Make();
  static const ClassInfo& Register(ClassInfo info);
  void SetName(const std::type_info& type);
  static void SetClass(Object& object, const ClassInfo& info) { object.m_Class = &info; }

  std::string m_FullName;
  std::vector<FieldInfo> m_Fields;
  std::vector<MethodInfo> m_Methods;
  std::unique_ptr<Object> (*m_Create)() = nullptr;
  bool (*m_IsInstance)(Object*) = nullptr;
  bool m_IsComponent = false;
  uint32_t m_Callbacks = 0;
  int m_Order = 0;
  mutable std::vector<int32_t> m_Offsets;

  friend class ClassBuilder;
};

// Collects the declaration of a class. Fields have the member's name without the "m_"; their authoring
// defaults are the members' initialisers. Call the base class's Declare first when it has fields:
//
//   void TouchArea::Declare(ClassBuilder& c) {
//     c.Field("Camera", &TouchArea::m_Camera);
//     c.Method("Clear", &TouchArea::Clear);
//   }
class ClassBuilder {
 public:
  // Include engine/core/Fields.h to use it.
  template <class Owner, class Member>
  void Field(std::string_view name, Member Owner::* member);
  // A method that can be bound to an event in a scene file: no parameter, or one number, flag or text.
  template <class Owner, class Result, class... Parameters>
  void Method(std::string_view name, Result (Owner::*method)(Parameters...));

  std::vector<FieldInfo> Fields;
  std::vector<MethodInfo> Methods;
};

uint32_t NextInterfaceNumber();
template <class T>
uint32_t InterfaceNumber() {
  static const uint32_t number = NextInterfaceNumber();
  return number;
}

// For a cast that has failed: the part of the object of that type, if the reason was that it has several.
// That is logged, as an interface was inherited without "virtual". Else null.
void* FindAmbiguousBase(Object& object, const std::type_info& type);

// The object as a T, a class or an interface, or null. Much quicker than dynamic_cast. Main thread only.
template <class T>
T* Cast(Object* object) {
  if (!object) return nullptr;
  const ClassInfo* info = object->GetClass();
  if (!info) return dynamic_cast<T*>(object);
  int32_t offset = info->OffsetOf(InterfaceNumber<T>());
  if (offset == ClassInfo::UnknownOffset) {
    void* target = dynamic_cast<std::remove_const_t<T>*>(object);
    if (!target) target = FindAmbiguousBase(*object, typeid(T));
    offset = target ? static_cast<int32_t>(static_cast<char*>(target) - reinterpret_cast<char*>(object))
                    : ClassInfo::NoOffset;
    // The log may cast as well, which moves the offsets.
    info->OffsetOf(InterfaceNumber<T>()) = offset;
  }
  if (offset == ClassInfo::NoOffset) return nullptr;
  return reinterpret_cast<T*>(reinterpret_cast<char*>(object) + offset);
}
template <class T>
const T* Cast(const Object* object) {
  return Cast<T>(const_cast<Object*>(object));
}

template <class T>
ClassInfo ClassInfo::Make() {
  ClassInfo info;
  info.SetName(typeid(T));
  ClassBuilder builder;
  T::Declare(builder);
  info.m_Fields = std::move(builder.Fields);
  info.m_Methods = std::move(builder.Methods);
  info.m_IsInstance = [](Object* object) { return Cast<T>(object) != nullptr; };
  if constexpr (!std::is_abstract_v<T>)
    info.m_Create = []() -> std::unique_ptr<Object> { return std::make_unique<T>(); };
  if constexpr (std::is_base_of_v<Component, T>) {
    static_assert(!std::is_abstract_v<T>, "A component must override all pure virtual functions.");
    info.m_IsComponent = true;
    info.m_Order = T::CallbackOrder;
    // A callback that nobody overrides is not called at all.
    if constexpr (!std::is_same_v<decltype(&T::OnFrame), void (Component::*)()>) info.m_Callbacks |= Frame;
    if constexpr (!std::is_same_v<decltype(&T::OnLateFrame), void (Component::*)()>)
      info.m_Callbacks |= LateFrame;
    if constexpr (!std::is_same_v<decltype(&T::OnFixedStep), void (Component::*)()>)
      info.m_Callbacks |= FixedStep;
    if constexpr (!std::is_same_v<decltype(&T::OnStart), void (Component::*)()>) info.m_Callbacks |= Start;
    if constexpr (!std::is_same_v<decltype(&T::OnEnable), void (Component::*)()>) info.m_Callbacks |= Enable;
    if constexpr (!std::is_same_v<decltype(&T::OnDisable), void (Component::*)()>)
      info.m_Callbacks |= Disable;
  }
  return info;
}

// A new asset or other object that nobody owns yet, of a class known at compile time.
template <class T>
std::unique_ptr<T> Make() {
  return std::unique_ptr<T>(static_cast<T*>(ClassInfo::Of<T>().Create().release()));
}

}  // namespace Engine

// Makes the class known by name, for scene files. Once, in the class's .cpp file, outside any namespace.
#define ENGINE_CLASS(...)                                             \
  template <>                                                         \
  const bool ::Engine::ClassRegistration<__VA_ARGS__>::IsRegistered = \
      (::Engine::ClassInfo::Of<__VA_ARGS__>(), true);

namespace Engine {
template <class T>
struct ClassRegistration {
  static const bool IsRegistered;
};
}  // namespace Engine
