/*
 * Tells whether a world is running, and makes the lasting objects on which persistent singletons
 * are put.
 */
#include "engine/scene/Singleton.h"

#include "engine/frame/World.h"

namespace Engine {

bool IsAppRunning() {
  const World* world = World::CurrentOrNull();
  return world && !world->IsQuitting();
}

SceneObject& CreatePersistentObject(const ClassInfo& type) {
  SceneObject& object = SceneObject::Create(std::string(type.GetShortName()));
  object.KeepAcrossScenes();
  return object;
}

}  // namespace Engine
