/*
 * Holds the top objects of a scene and passes the Scenes functions on to the current World, which
 * owns the list of scenes.
 */
#include "engine/scene/Scene.h"

#include "engine/frame/World.h"
#include "engine/scene/SceneObject.h"

namespace Engine {

Scene::Scene() : m_LoadTime(World::Current().GetClock().Time) {}
Scene::~Scene() = default;

float Scene::GetAge() const { return static_cast<float>(World::Current().GetClock().Time - m_LoadTime); }

SceneObject& Scene::AddRoot(std::unique_ptr<SceneObject> root, bool isMain) {
  SceneObject& object = *root;
  // The scene has to be set before UpdateActivity, since an object without a parent counts as
  // active only when it has a scene. The list takes ownership first too, so callbacks already find
  // the object among the roots.
  object.m_Scene = this;
  m_Roots.push_back(std::move(root));
  if (isMain) m_MainRoot = &object;
  object.UpdateActivity();
  return object;
}

namespace Scenes {

const std::vector<std::unique_ptr<Scene>>& All() { return World::Current().GetScenes(); }
Scene& GetActive() { return World::Current().GetActiveScene(); }
void SetActive(Scene& scene) { World::Current().SetActiveScene(scene); }

Scene& Create(std::string name) {
  auto& scenes = World::Current().GetScenes();
  Scene& scene = *scenes.emplace_back(Make<Scene>());
  scene.SetName(std::move(name));
  return scene;
}

void Close(Scene& scene) { Destroy(&scene); }

}  // namespace Scenes
}  // namespace Engine
