#pragma once

#include <array>
#include <cstring>
#include <map>
#include <optional>
#include <string>
#include <tuple>
#include <type_traits>
#include <unordered_map>
#include <utility>
#include <vector>

#include "engine/core/ClassInfo.h"
#include "engine/core/Json.h"
#include "engine/core/Math.h"

// How declared fields are read from scene and asset files and copied with their objects. Include it in the
// .cpp file that declares a class, after the headers of the classes that its references name.
namespace Engine {

// The names of an enumeration, for scene files. Specialise beside the enumeration:
//
//   template <> struct Engine::EnumNames<Mode> {
//     static constexpr std::pair<std::string_view, Mode> Values[] = {{"Cycle", Mode::Cycle}, ...};
//   };
template <class E>
struct EnumNames;

// Reads the values of one file. It knows where it is, so that a problem can be named with its field.
class FieldReader {
 public:
  virtual ~FieldReader() = default;

  // Notes a problem at the current field; reading goes on, and the file counts as broken.
  virtual void Fail(std::string_view problem) = 0;
  // The object of the same file that a reference names, seen from the object that is being read: "Arm/Hand"
  // below it, "." itself, "../Leg" beside it, "/Sun" below the file's top object, "//Camera" below the
  // scene's; with ":Class", a component of it. Null after a Fail, and in a template for what is of the scene.
  virtual Object* FindObject(std::string_view path) = 0;
  // The asset of that identifier. A picture is known as several assets, so the type decides. Null after a
  // Fail.
  virtual Object* FindAsset(std::string_view identifier, const ClassInfo& type) = 0;
  // The number of the object layer with that name, or -1 after a Fail.
  virtual int FindLayer(std::string_view name) = 0;

  // The field that a member of a record or object is meant for; null when there is none, after a Fail.
  virtual const FieldInfo* FindField(std::span<const FieldInfo> fields, std::string_view name,
                                     const Json& value);

  // Names the field while a member or element is read.
  void Enter(std::string_view name) { m_FieldPath.emplace_back(name); }
  void Leave() { m_FieldPath.pop_back(); }
  std::string GetFieldPath() const;

 private:
  std::vector<std::string> m_FieldPath;
};

// Knows for each object of a copied tree its counterpart in the copy.
class CopyContext {
 public:
  // The counterpart, or the object itself when it is not part of the copied tree.
  Object* Counterpart(Object* original) const {
    auto found = m_Copies.find(original);
    return found == m_Copies.end() ? original : found->second;
  }
  void Add(const Object* original, Object* copy) { m_Copies[original] = copy; }

 private:
  std::unordered_map<const Object*, Object*> m_Copies;
};

// Records are plain structs with a static Declare of their own; they can be fields and list elements.
template <class T>
concept DeclaredRecord = std::is_class_v<T> && !std::is_base_of_v<Object, T> &&
                         requires(ClassBuilder& builder) { T::Declare(builder); };

template <DeclaredRecord T>
const std::vector<FieldInfo>& RecordFields() {
  static const std::vector<FieldInfo> fields = [] {
    ClassBuilder builder;
    T::Declare(builder);
    return std::move(builder.Fields);
  }();
  return fields;
}

// Reads the members of a JSON object into the declared fields; an unknown member is a problem.
void ReadFields(std::span<const FieldInfo> fields, void* owner, const Json& members, FieldReader& reader);

// The other way round, for records. Fields that cannot be written are left out.
Json WriteFields(std::span<const FieldInfo> fields, const void* owner);

// Reads, copies and writes one kind of field. Specialise for further kinds; Write may be missing.
template <class T>
struct FieldKind;
template <class T>
concept WritableField = requires(const T& value) { FieldKind<T>::Write(value); };

template <class T>
struct FieldKind {
  static void Read(const Json& json, T& value, FieldReader& reader) {
    if constexpr (std::is_same_v<T, bool>) {
      if (!json.IsBool()) return reader.Fail("true or false expected");
      value = json.AsBool();
    } else if constexpr (std::is_enum_v<T>) {
      for (const auto& [name, member] : EnumNames<T>::Values)
        if (json.IsText() && json.AsText() == name) {
          value = member;
          return;
        }
      std::string names;
      for (const auto& [name, member] : EnumNames<T>::Values)
        names += (names.empty() ? "" : ", ") + std::string(name);
      reader.Fail("one of " + names + " expected");
    } else if constexpr (std::is_integral_v<T>) {
      if (!json.IsInteger() || !std::in_range<T>(json.AsInteger()))
        return reader.Fail("whole number expected");
      value = static_cast<T>(json.AsInteger());
    } else if constexpr (std::is_floating_point_v<T>) {
      if (!json.IsNumber()) return reader.Fail("number expected");
      value = static_cast<T>(json.AsNumber());
    } else {
      static_assert(DeclaredRecord<T>, "a field of this type needs a FieldKind or a Declare of its own");
      if (!json.IsObject()) return reader.Fail("record expected");
      ReadFields(RecordFields<T>(), &value, json, reader);
    }
  }
  static Json Write(const T& value) {
    if constexpr (std::is_enum_v<T>) {
      for (const auto& [name, member] : EnumNames<T>::Values)
        if (member == value) return name;
      return nullptr;
    } else if constexpr (std::is_same_v<T, bool>) {
      return value;
    } else if constexpr (std::is_integral_v<T>) {
      return static_cast<int64_t>(value);
    } else if constexpr (std::is_floating_point_v<T>) {
      return static_cast<double>(value);
    } else {
      return WriteFields(RecordFields<T>(), &value);
    }
  }
  static void Copy(const T& from, T& to, const CopyContext& context) {
    if constexpr (DeclaredRecord<T>) {
      to = from;
      for (const FieldInfo& field : RecordFields<T>()) field.Copy(field, &from, &to, context);
    } else {
      to = from;
    }
  }
};

template <class T>
struct PlainFieldKind {
  static void Copy(const T& from, T& to, const CopyContext&) { to = from; }
};
template <>
struct FieldKind<std::string> : PlainFieldKind<std::string> {
  static void Read(const Json& json, std::string& value, FieldReader& reader);
  static Json Write(const std::string& value) { return value; }
};
// Any value, as it stands.
template <>
struct FieldKind<Json> : PlainFieldKind<Json> {
  static void Read(const Json& json, Json& value, FieldReader&) { value = json; }
  static Json Write(const Json& value) { return value; }
};
// [1, 2]; a single number stands for both.
template <>
struct FieldKind<Vector2> : PlainFieldKind<Vector2> {
  static void Read(const Json& json, Vector2& value, FieldReader& reader);
  static Json Write(Vector2 value);
};
// [1, 2, 3] or [1, 2], which leaves z alone.
template <>
struct FieldKind<Vector3> : PlainFieldKind<Vector3> {
  static void Read(const Json& json, Vector3& value, FieldReader& reader);
  static Json Write(Vector3 value);
};
template <>
struct FieldKind<Vector4> : PlainFieldKind<Vector4> {
  static void Read(const Json& json, Vector4& value, FieldReader& reader);
};
// [x, y, width, height]
template <>
struct FieldKind<Rect> : PlainFieldKind<Rect> {
  static void Read(const Json& json, Rect& value, FieldReader& reader);
};
// "#ff7b6b", "#ff7b6b80" or [1, 0.5, 0.4, 1]
template <>
struct FieldKind<Color> : PlainFieldKind<Color> {
  static void Read(const Json& json, Color& value, FieldReader& reader);
};
template <>
struct FieldKind<Color32> : PlainFieldKind<Color32> {
  static void Read(const Json& json, Color32& value, FieldReader& reader);
};
// "All", one layer name, or a list of layer names or numbers.
template <>
struct FieldKind<LayerMask> : PlainFieldKind<LayerMask> {
  static void Read(const Json& json, LayerMask& value, FieldReader& reader);
};

template <class T>
struct FieldKind<std::vector<T>> {
  static void Read(const Json& json, std::vector<T>& value, FieldReader& reader) {
    if (!json.IsArray()) return reader.Fail("list expected");
    value.clear();
    value.reserve(json.Size());
    for (size_t i = 0; i < json.Size(); ++i) {
      reader.Enter(std::to_string(i));
      T element{};
      FieldKind<T>::Read(json[i], element, reader);
      value.push_back(std::move(element));
      reader.Leave();
    }
  }
  static Json Write(const std::vector<T>& value)
    requires WritableField<T>
  {
    Json json = Json::MakeArray();
    for (const T& element : value) json.Append(FieldKind<T>::Write(element));
    return json;
  }
  static void Copy(const std::vector<T>& from, std::vector<T>& to, const CopyContext& context) {
    std::vector<T> copy;
    copy.reserve(from.size());
    for (const T& element : from) {
      T value{};
      FieldKind<T>::Copy(element, value, context);
      copy.push_back(std::move(value));
    }
    to = std::move(copy);
  }
};

// An object whose members have any names.
template <class T>
struct FieldKind<std::map<std::string, T>> {
  using Map = std::map<std::string, T>;
  static void Read(const Json& json, Map& value, FieldReader& reader) {
    if (!json.IsObject()) return reader.Fail("record expected");
    value.clear();
    for (const auto& [name, member] : json.GetMembers()) {
      reader.Enter(name);
      FieldKind<T>::Read(member, value[name], reader);
      reader.Leave();
    }
  }
  static Json Write(const Map& value)
    requires WritableField<T>
  {
    Json json = Json::MakeObject();
    for (const auto& [name, member] : value) json.AddMember(name, FieldKind<T>::Write(member));
    return json;
  }
  static void Copy(const Map& from, Map& to, const CopyContext& context) {
    Map copy;
    for (const auto& [name, member] : from) FieldKind<T>::Copy(member, copy[name], context);
    to = std::move(copy);
  }
};

// Null in the file leaves it empty.
template <class T>
struct FieldKind<std::optional<T>> {
  static void Read(const Json& json, std::optional<T>& value, FieldReader& reader) {
    value.reset();
    if (!json.IsNull()) FieldKind<T>::Read(json, value.emplace(), reader);
  }
  static Json Write(const std::optional<T>& value)
    requires WritableField<T>
  {
    return value ? FieldKind<T>::Write(*value) : nullptr;
  }
  static void Copy(const std::optional<T>& from, std::optional<T>& to, const CopyContext& context) {
    to = from;
    if (from) FieldKind<T>::Copy(*from, *to, context);
  }
};

// The first of a scene object, or a template's top object, and its components for which the test holds. Null
// for other objects.
Object* FindComponentPart(Object* object, bool (*matches)(Object*));

// The part of an object that a reference to a T names: the object itself, or its first component that is a T.
template <class T>
T* FindPart(Object* object) {
  if (T* self = Cast<T>(object)) return self;
  return Cast<T>(FindComponentPart(object, [](Object* part) { return Cast<T>(part) != nullptr; }));
}

// References name an object of the same file by its path. An object that lacks the component is a problem.
template <class T>
struct FieldKind<Ref<T>> {
  static void Read(const Json& json, Ref<T>& value, FieldReader& reader) {
    value = nullptr;
    if (json.IsNull()) return;
    if (!json.IsText()) return reader.Fail("path of an object expected");
    Object* object = reader.FindObject(json.AsText());
    if (!object) return;
    T* part = FindPart<T>(object);
    if (!part) return reader.Fail("\"" + json.AsText() + "\" has no component of the expected type");
    value = part;
  }
  static void Copy(const Ref<T>& from, Ref<T>& to, const CopyContext& context) {
    T* target = from.Get();
    Object* original = nullptr;
    if constexpr (std::is_base_of_v<Object, T>)
      original = target;
    else
      original = dynamic_cast<Object*>(target);
    Object* copy = original ? context.Counterpart(original) : nullptr;
    to = copy == original ? from : Ref<T>(Cast<T>(copy));
  }
};

template <class Owner, class Member>
void ClassBuilder::Field(std::string_view name, Member Owner::* member) {
  static_assert(sizeof member <= sizeof FieldInfo::Member);
  FieldInfo field{std::string(name), nullptr, nullptr, {}};
  std::memcpy(field.Member, &member, sizeof member);
  // Fields of objects are reached from the Object part, those of records from the record itself.
  struct Access {
    static Member& Of(const FieldInfo& info, void* owner) {
      Member Owner::* pointer;
      std::memcpy(&pointer, info.Member, sizeof pointer);
      if constexpr (std::is_base_of_v<Object, Owner>)
        return static_cast<Owner*>(static_cast<Object*>(owner))->*pointer;
      else
        return static_cast<Owner*>(owner)->*pointer;
    }
  };
  field.Read = [](const FieldInfo& info, void* owner, const Json& json, FieldReader& reader) {
    FieldKind<Member>::Read(json, Access::Of(info, owner), reader);
  };
  field.Copy = [](const FieldInfo& info, const void* from, void* to, const CopyContext& context) {
    FieldKind<Member>::Copy(Access::Of(info, const_cast<void*>(from)), Access::Of(info, to), context);
  };
  if constexpr (WritableField<Member>)
    field.Write = [](const FieldInfo& info, const void* owner) -> Json {
      return FieldKind<Member>::Write(Access::Of(info, const_cast<void*>(owner)));
    };
  Fields.push_back(std::move(field));
}

template <class Owner, class Result, class... Parameters>
void ClassBuilder::Method(std::string_view name, Result (Owner::*method)(Parameters...)) {
  static_assert(sizeof...(Parameters) <= 1);
  MethodInfo info{std::string(name), nullptr, nullptr, {}};
  std::memcpy(info.Method, &method, sizeof method);
  info.Call = [](const MethodInfo& self, Object& object, [[maybe_unused]] const Json& argument) {
    Result (Owner::*pointer)(Parameters...);
    std::memcpy(&pointer, self.Method, sizeof pointer);
    Owner& owner = static_cast<Owner&>(object);
    if constexpr (sizeof...(Parameters) == 0) {
      (owner.*pointer)();
    } else {
      using Parameter = std::remove_cvref_t<std::tuple_element_t<0, std::tuple<Parameters...>>>;
      if constexpr (std::is_same_v<Parameter, bool>)
        (owner.*pointer)(argument.AsBool());
      else if constexpr (std::is_integral_v<Parameter>)
        (owner.*pointer)(static_cast<Parameter>(argument.AsInteger()));
      else if constexpr (std::is_floating_point_v<Parameter>)
        (owner.*pointer)(static_cast<Parameter>(argument.AsNumber()));
      else
        (owner.*pointer)(Parameter(argument.AsText()));
    }
  };
  info.Accepts = [](const Json& argument) {
    if constexpr (sizeof...(Parameters) == 0) {
      return argument.IsNull();
    } else {
      using Parameter = std::remove_cvref_t<std::tuple_element_t<0, std::tuple<Parameters...>>>;
      if constexpr (std::is_same_v<Parameter, bool>)
        return argument.IsBool();
      else if constexpr (std::is_integral_v<Parameter>)
        return argument.IsInteger();
      else if constexpr (std::is_floating_point_v<Parameter>)
        return argument.IsNumber();
      else
        return argument.IsText();
    }
  };
  Methods.push_back(std::move(info));
}

}  // namespace Engine
