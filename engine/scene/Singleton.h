#pragma once

#include "engine/core/PerWorld.h"
#include "engine/scene/Component.h"

namespace Engine {

// A singleton that lives in a scene, such as the manager of its spots:
//
//   class SpotManager final : public Engine::SceneSingleton<SpotManager> {
//
// The instance is the one that became active last, from before the first callback of its tree until it is
// gone. So what a new scene registers never reaches the manager of the old one.
template <class T, class Base = Component>
class SceneSingleton : public Base {
 public:
  // Null when no scene has one.
  static T* GetInstance() {
    Ref<T>& known = GetKnown();
    if (!known) known = FindComponent<T>();
    return known.Get();
  }

 protected:
  void OnPresenceChanged(bool isPresent) override {
    if (isPresent) GetKnown() = static_cast<T*>(this);
    Base::OnPresenceChanged(isPresent);
  }

 private:
  static Ref<T>& GetKnown() {
    static PerWorld<Ref<T>> s_Instance;
    return *s_Instance;
  }
};

// Whether a world runs that has not begun to quit.
bool IsAppRunning();
// A new object that outlives all scenes and is named after the class.
SceneObject& CreatePersistentObject(const ClassInfo& type);

// A lazy singleton that outlives all scenes. The first use finds it in a scene, or else makes it on an object
// of its own.
template <class T, class Base = Component>
class PersistentSingleton : public Base {
 public:
  // Null once the app quits, so test for it in OnDisable, OnDestroy, OnQuit and destructors.
  static T* GetInstance() {
    static PerWorld<Ref<T>> s_Instance;
    if (!IsAppRunning()) return nullptr;
    if (T* known = s_Instance->Get(); known && !known->IsBeingDestroyed()) return known;
    // Its own OnCreate may ask; then the search finds it.
    T* instance = FindComponent<T>();
    if (!instance) instance = &CreatePersistentObject(ClassInfo::Of<T>()).template AddComponent<T>();
    s_Instance = instance;
    return instance;
  }
};

}  // namespace Engine
