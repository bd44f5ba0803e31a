#pragma once

#include <string>

#include "engine/core/PerWorld.h"
#include "engine/frame/World.h"
#include "engine/scene/Component.h"

namespace KippoCore {

// The one T of the app, on an object of its own that outlives all scenes and is named after the class. Made
// on first use. Null once the app quits.
template <class T>
T* GetPersistentComponent() {
  static Engine::PerWorld<Engine::Ref<T>> s_Instance;
  Engine::World* world = Engine::World::CurrentOrNull();
  if (!world || world->IsQuitting()) return nullptr;
  if (!*s_Instance) {
    Engine::SceneObject& object =
        Engine::SceneObject::Create(std::string(Engine::ClassInfo::Of<T>().GetShortName()));
    object.KeepAcrossScenes();
    s_Instance = &object.AddComponent<T>();
  }
  return s_Instance->Get();
}

}  // namespace KippoCore
