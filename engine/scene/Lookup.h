#pragma once

#include <vector>

#include "engine/scene/Component.h"

// Lazy, cached look-ups: the members by which a component knows its collaborators.
//
//   Engine::OnSelf<Moveable> m_Moveable{this};
//   Engine::InParents<Socket> m_Socket{this};
//   Engine::InChildren<MeshAnimator, Engine::WithInactive> m_Animator{this};
//   Engine::AllInChildren<Collider> m_Colliders{this};
//
// Each searches on first use, so it works before OnCreate too. Each can be a declared field, or be assigned:
// then it only searches if it was left empty. A copy of the object searches for itself. T is a class or an
// interface, and may be incomplete until the member is used.
namespace Engine {

template <class T>
struct FieldKind;

// Where a look-up searches; see the look-ups of SceneObject. All include the component's own object.
enum class SearchIn { Self, SelfOrAdd, Parents, Children, Scenes };
inline constexpr bool WithInactive = true;

// The seeker is the component whose look-up it was, or null.
[[noreturn]] void ThrowNotFound(const SceneObject& object, const std::type_info& type, SearchIn where,
                                const Component* seeker = nullptr);

template <class T, SearchIn Where, bool IncludeInactive>
T* Search(SceneObject& object) {
  if constexpr (Where == SearchIn::Parents)
    return object.GetComponentInParents<T>();
  else if constexpr (Where == SearchIn::Children)
    return object.GetComponentInChildren<T>(IncludeInactive);
  else if constexpr (Where == SearchIn::Scenes)
    return FindComponent<T>();
  else if constexpr (Where == SearchIn::SelfOrAdd)
    return &object.GetOrAddComponent<T>();
  else
    return object.GetComponent<T>();
}

// What another object must have, for the call that you are in. An object without it throws, which is logged
// with its path and ends only that callback; GetComponent is for what may be missing.
//
//   Require<Moveable>(socket).SetVelocity({});
//   Require<Socket, SearchIn::Children>(copy).Attach(&piece);
template <class T, SearchIn Where = SearchIn::Self, bool IncludeInactive = false>
T& Require(SceneObject& object) {
  T* found = Search<T, Where, IncludeInactive>(object);
  if (!found) ThrowNotFound(object, typeid(T), Where);
  return *found;
}
template <class T, SearchIn Where = SearchIn::Self, bool IncludeInactive = false>
T& Require(const Component& component) {
  return Require<T, Where, IncludeInactive>(component.GetSceneObject());
}

// One collaborator; it reads like a Ref. While there is none, or after it has gone, each use searches again.
// Using one that is none throws, which the engine logs: test those that a scene may leave out.
template <class T, SearchIn Where, bool IncludeInactive = false>
class Lookup {
 public:
  explicit Lookup(const Component* owner) : m_Owner(owner) {}
  Lookup(const Lookup&) = delete;
  // Null makes it search again.
  Lookup& operator=(const Ref<T>& target) {
    m_Target = target;
    m_IsFound = false;
    return *this;
  }

  T* Get() const {
    if (T* target = m_Target.Get()) return target;
    return Find();
  }
  explicit operator bool() const { return Get() != nullptr; }
  T* operator->() const { return &**this; }
  T& operator*() const {
    T* target = Get();
    if (!target) ThrowNotFound(m_Owner->GetSceneObject(), typeid(T), Where, m_Owner);
    return *target;
  }
  friend bool operator==(const Lookup& a, const T* b) { return a.Get() == b; }

 private:
  friend struct FieldKind<Lookup>;

  T* Find() const {
    T* found = Search<T, Where, IncludeInactive>(m_Owner->GetSceneObject());
    m_Target = found;
    m_IsFound = true;
    return found;
  }

  const Component* m_Owner;
  mutable Ref<T> m_Target;
  // By a search, and not given.
  mutable bool m_IsFound = false;
};

template <class T>
using OnSelf = Lookup<T, SearchIn::Self>;
// Adds the component when the object has none.
template <class T>
using OnSelfOrAdded = Lookup<T, SearchIn::SelfOrAdd>;
template <class T>
using InParents = Lookup<T, SearchIn::Parents>;
template <class T, bool IncludeInactive = false>
using InChildren = Lookup<T, SearchIn::Children, IncludeInactive>;
// On an active object of any scene.
template <class T>
using InScenes = Lookup<T, SearchIn::Scenes>;

// All that one search found; it is not repeated. A loop passes over those that have gone since:
//
//   for (Collider& collider : m_Colliders) collider.SetEnabled(false);
template <class T, SearchIn Where, bool IncludeInactive = false>
class LookupList {
 public:
  explicit LookupList(const Component* owner) : m_Owner(owner) {}
  LookupList(const LookupList&) = delete;

  // Those that have gone keep their places, and read as none.
  const std::vector<Ref<T>>& Get() const {
    if (m_Targets.empty() && !m_IsFound) Find();
    return m_Targets;
  }
  size_t size() const { return Get().size(); }
  bool empty() const { return Get().empty(); }
  const Ref<T>& operator[](size_t index) const { return Get().at(index); }
  // The next use searches again.
  void Forget() {
    m_Targets.clear();
    m_IsFound = false;
  }

  struct End {};
  struct Iterator {
    const std::vector<Ref<T>>& Targets;
    size_t Index;
    T& operator*() const { return *Targets[Index]; }
    void operator++() { ++Index; }
    bool operator!=(End) {
      while (Index < Targets.size() && !Targets[Index]) ++Index;
      return Index < Targets.size();
    }
  };
  Iterator begin() const { return {Get(), 0}; }
  End end() const { return {}; }

 private:
  friend struct FieldKind<LookupList>;

  void Find() const {
    const SceneObject& object = m_Owner->GetSceneObject();
    std::vector<T*> found;
    if constexpr (Where == SearchIn::Parents)
      found = object.GetComponentsInParents<T>();
    else if constexpr (Where == SearchIn::Children)
      found = object.GetComponentsInChildren<T>(IncludeInactive);
    else if constexpr (Where == SearchIn::Scenes)
      found = FindComponents<T>(IncludeInactive);
    else
      found = object.GetComponents<T>();
    m_Targets.assign(found.begin(), found.end());
    m_IsFound = true;
  }

  const Component* m_Owner;
  mutable std::vector<Ref<T>> m_Targets;
  mutable bool m_IsFound = false;
};

template <class T>
using AllOnSelf = LookupList<T, SearchIn::Self>;
template <class T>
using AllInParents = LookupList<T, SearchIn::Parents>;
template <class T, bool IncludeInactive = false>
using AllInChildren = LookupList<T, SearchIn::Children, IncludeInactive>;
template <class T, bool IncludeInactive = false>
using AllInScenes = LookupList<T, SearchIn::Scenes, IncludeInactive>;

// As fields they are written like references. What a search found is not copied: it may lie outside the
// copied tree, where the copy has other neighbours.
template <class T, SearchIn Where, bool IncludeInactive>
struct FieldKind<Lookup<T, Where, IncludeInactive>> {
  using Field = Lookup<T, Where, IncludeInactive>;
  static void Read(const Json& json, Field& value, FieldReader& reader) {
    FieldKind<Ref<T>>::Read(json, value.m_Target, reader);
    value.m_IsFound = false;
  }
  static void Copy(const Field& from, Field& to, const CopyContext& context) {
    if (!from.m_IsFound) FieldKind<Ref<T>>::Copy(from.m_Target, to.m_Target, context);
  }
};
template <class T, SearchIn Where, bool IncludeInactive>
struct FieldKind<LookupList<T, Where, IncludeInactive>> {
  using Field = LookupList<T, Where, IncludeInactive>;
  static void Read(const Json& json, Field& value, FieldReader& reader) {
    FieldKind<std::vector<Ref<T>>>::Read(json, value.m_Targets, reader);
    value.m_IsFound = false;
  }
  static void Copy(const Field& from, Field& to, const CopyContext& context) {
    if (!from.m_IsFound) FieldKind<std::vector<Ref<T>>>::Copy(from.m_Targets, to.m_Targets, context);
  }
};

}  // namespace Engine
