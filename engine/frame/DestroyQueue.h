#pragma once

#include <vector>

#include "engine/core/Ref.h"

namespace Engine {

class Component;
class Object;
class Scene;
class SceneObject;
class World;

// The objects that go at the end of the frame.
class DestroyQueue {
 public:
  void Add(Object& object);
  // Carries out all that is pending: disable callbacks of a whole tree first, then destroy callbacks, then it
  // is gone. What the callbacks destroy goes as well.
  void Run(World& world);
  // Destroys all scenes at the end of a run.
  void DestroyAll(World& world);

 private:
  void DestroyTree(World& world, SceneObject& object);
  void DestroyComponent(World& world, Component& component);
  void DestroyScene(World& world, Scene& scene);
  static void SwitchOff(SceneObject& object);
  static void TellDestroyed(World& world, SceneObject& object);
  static void TellDestroyed(World& world, Component& component);

  std::vector<Ref<Object>> m_Objects;
  bool m_IsRunning = false;
};

}  // namespace Engine
