/*
 * Holds the template look-ups for components, on one object, up through its parents, down through
 * its children and across all scenes. The downward ones share VisitComponentsInChildren, whose
 * visitor decides by its result whether the search goes on. FindComponent and FindComponents start
 * that search at each root that VisitRoots offers.
 */
#pragma once

// The bodies of the look-ups that SceneObject.h declares.
#include "engine/scene/Component.h"
#include "engine/scene/SceneObject.h"

namespace Engine {

template <class T>
T* SceneObject::GetComponent() const {
  for (const auto& component : m_Components)
    if (T* part = Cast<T>(component.get()); part && !IsDestroyed(*component)) return part;
  return nullptr;
}

template <class T>
std::vector<T*> SceneObject::GetComponents() const {
  std::vector<T*> parts;
  for (const auto& component : m_Components)
    if (T* part = Cast<T>(component.get()); part && !IsDestroyed(*component)) parts.push_back(part);
  return parts;
}

template <class T>
T* SceneObject::GetComponentInParents() const {
  // Begins with the object itself, so a component of its own comes before one further up.
  for (const SceneObject* object = this; object; object = object->m_Parent)
    if (T* part = object->GetComponent<T>()) return part;
  return nullptr;
}

template <class T>
std::vector<T*> SceneObject::GetComponentsInParents() const {
  std::vector<T*> parts;
  for (const SceneObject* object = this; object; object = object->m_Parent)
    for (T* part : object->GetComponents<T>()) parts.push_back(part);
  return parts;
}

template <class T, class Visit>
bool SceneObject::VisitComponentsInChildren(bool includeInactive, const Visit& visit) const {
  // Goes through the object, then each child with all below it: with children A and B and a child
  // A1 of A, the order is object, A, A1, B. Indexes are used and the sizes read afresh, so that a
  // visitor which adds parts does not leave an invalid iterator behind.
  for (size_t i = 0; i < m_Components.size(); ++i)
    if (T* part = Cast<T>(m_Components[i].get()); part && !IsDestroyed(*m_Components[i]))
      if (visit(*part)) return true;
  for (size_t i = 0; i < m_Children.size(); ++i)
    if ((includeInactive || m_Children[i]->m_IsActiveSelf) && !IsDestroyed(*m_Children[i]) &&
        m_Children[i]->VisitComponentsInChildren<T>(includeInactive, visit))
      return true;
  return false;
}

template <class T>
T* SceneObject::GetComponentInChildren(bool includeInactive) const {
  T* found = nullptr;
  VisitComponentsInChildren<T>(includeInactive, [&](T& part) {
    found = &part;
    // True ends the walk at the first match; the list version below returns false to see the rest.
    return true;
  });
  return found;
}

template <class T>
std::vector<T*> SceneObject::GetComponentsInChildren(bool includeInactive) const {
  std::vector<T*> parts;
  VisitComponentsInChildren<T>(includeInactive, [&](T& part) {
    parts.push_back(&part);
    return false;
  });
  return parts;
}

template <class T>
T* FindComponent() {
  T* found = nullptr;
  VisitRoots([&](SceneObject& root) {
    // The downward search does not check the object it starts from, so a root that is switched off
    // has to be passed over here.
    if (root.IsActiveSelf()) found = root.GetComponentInChildren<T>();
    return found != nullptr;
  });
  return found;
}

template <class T>
std::vector<T*> FindComponents(bool includeInactive) {
  std::vector<T*> found;
  VisitRoots([&](SceneObject& root) {
    if (!includeInactive && !root.IsActiveSelf()) return false;
    root.VisitComponentsInChildren<T>(includeInactive, [&](T& part) {
      found.push_back(&part);
      return false;
    });
    // False lets VisitRoots go on to the next root, as matches from all scenes are collected.
    return false;
  });
  return found;
}

}  // namespace Engine
