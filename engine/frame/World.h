#pragma once

#include <memory>
#include <typeindex>
#include <vector>

#include "engine/frame/CallbackLists.h"
#include "engine/frame/Clock.h"
#include "engine/frame/DestroyQueue.h"
#include "engine/frame/TaskScheduler.h"
#include "engine/frame/WorldSystem.h"
#include "engine/scene/Scene.h"

namespace Engine {

// One run of the app: its scenes, its clock and the order of a frame. There is one at a time.
//
// A frame: physics steps (fixed-step callbacks, physics, contacts, tasks that wait for a step) - input
// snapshot - per-frame callbacks - frame tasks - late-frame callbacks - destruction - drawing - developer GUI
// - end-of-frame tasks. Start callbacks run before each physics step, after the input snapshot and before the
// late-frame callbacks.
class World {
 public:
  World();
  ~World();
  World(const World&) = delete;
  World& operator=(const World&) = delete;

  static World& Current();
  static World* CurrentOrNull();

  // Runs one frame that took the given real time. Throws while the world is paused.
  void RunFrame(double realStep);
  // Hides or shows the app: components are told once each way, and between the two no frame runs.
  void SetPaused(bool isPaused);
  // Lets real time pass without a frame, as it does in a pause.
  void PassTime(double realStep) { m_Clock.RealTime += realStep; }
  bool IsPaused() const { return m_IsPaused; }
  // Asks the app to end after this frame.
  void RequestQuit() { m_IsQuitRequested = true; }
  bool IsQuitRequested() const { return m_IsQuitRequested; }
  // Tells all components that the app ends: pause first, then quit. What is made from now on gets no
  // callbacks.
  void Quit();
  bool IsQuitting() const { return m_IsQuitting; }
  // The quit callbacks have run.
  bool HasQuit() const { return m_HasQuit; }

  // The one system of that type; made on first use, gone with the world.
  template <class T>
  T& GetSystem() {
    for (auto& [type, system] : m_Systems)
      if (type == typeid(T)) return static_cast<T&>(*system);
    AddSystem(typeid(T), std::make_unique<T>());
    return GetSystem<T>();
  }

  Clock& GetClock() { return m_Clock; }
  TaskScheduler& GetTasks() { return m_Tasks; }
  CallbackLists& GetCallbackLists() { return m_CallbackLists; }
  DestroyQueue& GetDestroyQueue() { return m_DestroyQueue; }

  // The component whose callback or task is running, or null.
  Component* GetRunningComponent() const { return m_Running ? m_Running->m_Component : nullptr; }
  // Whether a callback or task of the object, or of one below it, is running: then it cannot go yet.
  bool IsRunningIn(const SceneObject& object) const;
  // Whether a callback is running. Then nothing can go, as callbacks reach each other in ways that nobody
  // keeps track of. Tasks alone are no hindrance.
  bool IsInCallback() const;
  // Calls a callback: what escapes is logged with the component and ends only this call.
  void Call(Component& component, void (Component::*callback)());
  // Marks the component as running for as long as it lives.
  class Running {
   public:
    Running(World& world, Component* component, bool isTask = false);
    ~Running();
    Running(const Running&) = delete;
    Running& operator=(const Running&) = delete;
    // For one who calls many in a row.
    void Set(Component* component) { m_Component = component; }

   private:
    friend class World;
    World& m_World;
    Component* m_Component;
    Running* m_Before;
    bool m_IsTask;
  };

  std::vector<std::unique_ptr<Scene>>& GetScenes() { return m_Scenes; }
  // The scene of the objects that outlive scene changes.
  Scene& GetKeptScene() { return *m_KeptScene; }
  Scene& GetActiveScene();
  void SetActiveScene(Scene& scene) { m_ActiveScene = &scene; }
  // Where a new object without a parent goes.
  Scene& GetSceneForNewObject();

 private:
  void AddSystem(std::type_index type, std::unique_ptr<WorldSystem> system);
  template <class... Arguments>
  void RunSystems(void (WorldSystem::*stage)(Arguments...), Arguments... arguments);
  void TellAll(void (*tell)(Component&));

  Clock m_Clock;
  Running* m_Running = nullptr;
  bool m_IsPaused = false;
  bool m_IsQuitRequested = false;
  bool m_IsQuitting = false;
  bool m_HasQuit = false;
  TaskScheduler m_Tasks;
  CallbackLists m_CallbackLists;
  DestroyQueue m_DestroyQueue;
  std::unique_ptr<Scene> m_KeptScene;
  std::vector<std::unique_ptr<Scene>> m_Scenes;
  Ref<Scene> m_ActiveScene;
  std::vector<std::pair<std::type_index, std::unique_ptr<WorldSystem>>> m_Systems;
};

}  // namespace Engine
