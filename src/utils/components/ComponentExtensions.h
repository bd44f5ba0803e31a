#pragma once

#include <queue>

#include "engine/scene/SceneObject.h"

namespace KippoUtils {

class ComponentExtensions {
 public:
  // The first T on the component's object or below. Breadth first, one on a child comes before one on a
  // grandchild; without includeInactive, nothing below an inactive object is searched.
  template <class T>
  static T* GetComponentInChildren(const Engine::Component& component, bool includeInactive = false,
                                   bool breadthFirst = false) {
    if (!breadthFirst) return component.GetComponentInChildren<T>(includeInactive);
    std::queue<const Engine::SceneObject*> queue;
    queue.push(&component.GetSceneObject());
    while (!queue.empty()) {
      const Engine::SceneObject& object = *queue.front();
      queue.pop();
      if (object.IsBeingDestroyed() || (!includeInactive && !object.IsActive())) continue;
      if (T* found = object.GetComponent<T>()) return found;
      for (size_t i = 0; i < object.GetChildCount(); ++i) queue.push(&object.GetChild(i));
    }
    return nullptr;
  }
};

}  // namespace KippoUtils
