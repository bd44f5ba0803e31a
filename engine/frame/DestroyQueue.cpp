/*
 * Puts off destruction until no callback is running: Destroy marks an object and queues it, and
 * Run later removes it in the way of its kind. Scene objects and components are first switched off
 * for good, then told through OnDestroy, and freed only after that, so callbacks still find them
 * whole. Run repeats until callbacks queue nothing more, and DestroyAll empties the whole world,
 * the kept scene included.
 */
#include "engine/frame/DestroyQueue.h"

#include <algorithm>

#include "engine/assets/Asset.h"
#include "engine/assets/AssetStore.h"
#include "engine/core/Log.h"
#include "engine/frame/World.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Transform.h"

namespace Engine {

void Destroy(Object* object) {
  if (object) World::Current().GetDestroyQueue().Add(*object);
}

void DestroyQueue::Add(Object& object) {
  // The mark is set on queuing, so an object asked for twice is queued once.
  if (object.m_IsDestroyed) return;
  SceneObject* sceneObject = Cast<SceneObject>(&object);
  if (Cast<Transform>(&object) || (sceneObject && !sceneObject->m_Parent && !sceneObject->m_Scene)) {
    Log::Error(&object, "\"{0}\" cannot be destroyed alone: it belongs to its object or template.",
               object.GetName());
    return;
  }
  object.m_IsDestroyed = true;
  m_Objects.push_back(&object);
}

void DestroyQueue::Run(World& world) {
  // A callback that asks for pending destructions gets them at the end of the frame.
  if (m_IsRunning || world.IsInCallback()) return;
  m_IsRunning = true;
  std::vector<Ref<Object>> postponed;
  while (!m_Objects.empty()) {
    std::vector<Ref<Object>> objects;
    // Callbacks add to m_Objects during the loop below, which would upset an iteration over it.
    objects.swap(m_Objects);
    for (const Ref<Object>& reference : objects) {
      Object* object = reference.Get();
      // It went with something earlier in the queue, as a child does with its parent.
      if (!object) continue;
      SceneObject* sceneObject = Cast<SceneObject>(object);
      Component* component = Cast<Component>(object);
      Scene* scene = Cast<Scene>(object);
      // What the world is still running in must outlive that code, so it is left for a later Run.
      if ((sceneObject && world.IsRunningIn(*sceneObject)) ||
          (component && world.IsRunningIn(component->GetSceneObject())) ||
          (scene &&
           std::ranges::any_of(scene->m_Roots, [&](const auto& root) { return world.IsRunningIn(*root); })))
        postponed.push_back(reference);
      else if (sceneObject)
        DestroyTree(world, *sceneObject);
      else if (component)
        DestroyComponent(world, *component);
      else if (scene)
        DestroyScene(world, *scene);
      else if (Asset* asset = Cast<Asset>(object))
        world.GetSystem<AssetStore>().Remove(*asset);
    }
  }
  // Put back only now; inside the loop they would keep it going for ever.
  m_Objects = std::move(postponed);
  m_IsRunning = false;
}

void DestroyQueue::SwitchOff(SceneObject& object) {
  object.m_IsOffForGood = true;
  object.UpdateActivity();
}

void DestroyQueue::TellDestroyed(World& world, Component& component) {
  if (component.m_IsCreated) {
    // Cleared before the call, so OnDestroy comes once, even though DestroyScene tells a root and
    // DestroyTree tells it again.
    component.m_IsCreated = false;
    world.Call(component, &Component::OnDestroy);
  }
  component.DisconnectAll();
  component.StopAllTasks();
  world.GetTasks().EndTasksOwnedBy(component);
}

void DestroyQueue::TellDestroyed(World& world, SceneObject& object) {
  // By index, with the size looked up each time, as OnDestroy may add components or children and
  // move the lists.
  for (size_t i = 0; i < object.m_Components.size(); ++i) TellDestroyed(world, *object.m_Components[i]);
  for (size_t i = 0; i < object.m_Children.size(); ++i) TellDestroyed(world, *object.m_Children[i]);
}

void DestroyQueue::DestroyTree(World& world, SceneObject& object) {
  SwitchOff(object);
  object.m_IsEnding = true;
  TellDestroyed(world, object);
  if (!object.m_Parent && !object.m_Scene) return;
  // Keeps the tree alive until its references have been ended.
  std::unique_ptr<SceneObject> self = object.Detach();
  object.EndTreeReferences();
  self.reset();
  // A scene goes with its main root. The first test leaves out scenes that never had one, the
  // second finds those whose root is gone.
  for (const auto& scene : world.GetScenes())
    if (scene->m_MainRoot != Ref<SceneObject>() && !scene->m_MainRoot) Add(*scene);
}

void DestroyQueue::DestroyComponent(World& world, Component& component) {
  component.m_IsOffForGood = true;
  component.UpdatePresence();
  if (component.m_IsCreated) component.Settle();
  TellDestroyed(world, component);
  auto& components = component.GetSceneObject().m_Components;
  // Looked up after the callbacks, which may have changed the list.
  auto found = std::ranges::find_if(components, [&](const auto& other) { return other.get() == &component; });
  component.EndReferences();
  // Held until the end of the function, so the destructor runs when the list is in order again.
  std::unique_ptr<Component> self = std::move(*found);
  components.erase(found);
}

void DestroyQueue::DestroyScene(World& world, Scene& scene) {
  // Callbacks may move them. One that was switched off for good goes, wherever it is by then.
  std::vector<Ref<SceneObject>> roots;
  for (const auto& root : scene.m_Roots) roots.push_back(root.get());
  for (const Ref<SceneObject>& root : roots)
    if (root->m_Scene == &scene) SwitchOff(*root);
  std::erase_if(roots, [](const Ref<SceneObject>& root) { return !root->m_IsOffForGood; });
  // Every root is told before the first is freed, so an OnDestroy can still reach the others.
  for (const Ref<SceneObject>& root : roots) {
    root->m_IsEnding = true;
    TellDestroyed(world, *root);
  }
  // A root may be gone by now, for instance if it was moved under another that went before it.
  for (auto root = roots.rbegin(); root != roots.rend(); ++root)
    if (*root) DestroyTree(world, **root);
  // Those that came meanwhile go as well.
  while (!scene.m_Roots.empty()) DestroyTree(world, *scene.m_Roots.back());
  // This frees the scene, so nothing may use it afterwards.
  std::erase_if(world.GetScenes(), [&](const auto& other) { return other.get() == &scene; });
}

void DestroyQueue::DestroyAll(World& world) {
  Run(world);
  Scene& kept = world.GetKeptScene();
  // Callbacks may make objects even now.
  while (!world.GetScenes().empty() || !kept.m_Roots.empty()) {
    while (!world.GetScenes().empty()) DestroyScene(world, *world.GetScenes().back());
    // One root at a time: its callbacks may open a scene, which then goes before the next root.
    if (!kept.m_Roots.empty()) DestroyTree(world, *kept.m_Roots.back());
  }
  // For what the last callbacks queued, such as assets.
  Run(world);
}

}  // namespace Engine
