/*
 * Owns the state of one app run and drives its frames. RunFrame advances the clock and then lets
 * callbacks, systems, tasks and the destroy queue take their turns in a fixed order. Each call
 * into a component is bracketed by a Running object; these form a chain through the C++ stack,
 * which tells who is running and what may not go yet. The end goes through Quit, which pauses and
 * then tells the components, before the destructor destroys scenes and systems.
 */
#include "engine/frame/World.h"

#include <stdexcept>

#include "engine/core/DefaultLogHandler.h"
#include "engine/core/PerWorld.h"
#include "engine/scene/SceneObject.h"

namespace Engine {
namespace {
World* s_Current = nullptr;
// Goes up when a world starts and again when it ends: 1 during the first, 2 after it, 3 during the
// second.
uint64_t s_WorldNumber = 0;
}  // namespace

uint64_t CurrentWorldNumber() { return s_WorldNumber; }

World::World() {
  if (s_Current) throw std::logic_error("There is a world already.");
  s_Current = this;
  ++s_WorldNumber;
  m_KeptScene = Make<Scene>();
  m_KeptScene->SetName("Kept");
  // The thread that runs the world is the one that hears the log.
  DefaultLogHandler::Get();
}

World::~World() {
  if (!m_HasQuit) Quit();
  m_DestroyQueue.DestroyAll(*this);
  // Systems go in the reverse order of their making, as later ones may use earlier ones.
  while (!m_Systems.empty()) {
    // One that goes may ask for another.
    std::unique_ptr<WorldSystem> system = std::move(m_Systems.back().second);
    m_Systems.pop_back();
  }
  // Cleared last, so that whatever goes above can still reach the world through Current.
  s_Current = nullptr;
  ++s_WorldNumber;
}

World& World::Current() {
  if (!s_Current) throw std::logic_error("No world is running.");
  return *s_Current;
}
World* World::CurrentOrNull() { return s_Current; }

World::Running::Running(World& world, Component* component, bool isTask)
    : m_World(world), m_Component(component), m_Before(world.m_Running), m_IsTask(isTask) {
  world.m_Running = this;
}
World::Running::~Running() { m_World.m_Running = m_Before; }

void World::AddSystem(std::type_index type, std::unique_ptr<WorldSystem> system) {
  m_Systems.emplace_back(type, std::move(system));
}

template <class... Arguments>
void World::RunSystems(void (WorldSystem::*stage)(Arguments...), Arguments... arguments) {
  // By index, as a stage may add a system and so move the vector's contents. The new one still
  // gets its turn in this stage.
  for (size_t i = 0; i < m_Systems.size(); ++i) {
    try {
      (m_Systems[i].second.get()->*stage)(arguments...);
    } catch (...) {
      Log::CurrentException();
    }
  }
}

void World::Call(Component& component, void (Component::*callback)()) {
  Running running(*this, &component);
  try {
    (component.*callback)();
  } catch (...) {
    Log::CurrentException(&component);
  }
}

void World::RunFrame(double realStep) {
  if (m_IsPaused) throw std::logic_error("No frame runs in a pause.");
  // Set while a callback or task runs, so a call from inside one ends up here.
  if (m_Running) throw std::logic_error("A frame cannot run inside another one.");
  DefaultLogHandler::Get()->RaiseQueuedMessages();
  m_Clock.Advance(realStep);
  while (m_Clock.AdvancePhysics()) {
    m_CallbackLists.RunStarts(*this);
    m_CallbackLists.Run(*this, CallbackLists::FixedStep);
    RunSystems(&WorldSystem::OnPhysicsStep);
    m_Tasks.Run(*this, TaskScheduler::Pass::PhysicsStep);
  }
  RunSystems(&WorldSystem::OnInput);
  m_CallbackLists.RunStarts(*this);
  m_CallbackLists.Run(*this, CallbackLists::Frame);
  m_Tasks.Run(*this, TaskScheduler::Pass::Frame);
  m_CallbackLists.RunStarts(*this);
  m_CallbackLists.Run(*this, CallbackLists::LateFrame);
  // The chain of Running objects is empty again here, so IsRunningIn holds back no object.
  m_DestroyQueue.Run(*this);
  RunSystems(&WorldSystem::OnDraw);
  RunSystems(&WorldSystem::OnDeveloperGui);
  m_Tasks.Run(*this, TaskScheduler::Pass::EndOfFrame);
  RunSystems(&WorldSystem::OnFrameEnd);
}

void World::TellAll(void (*tell)(Component&)) {
  // A list first: what is made or moved meanwhile is not told.
  std::vector<Ref<Component>> components;
  for (Component* component : FindComponents<Component>(true))
    if (component->m_IsCreated) components.push_back(component);
  for (const Ref<Component>& reference : components) {
    // Null when an earlier callback of this round destroyed it.
    Component* component = reference.Get();
    if (!component) continue;
    Running running(*this, component);
    try {
      tell(*component);
    } catch (...) {
      Log::CurrentException(component);
    }
  }
}

void World::SetPaused(bool isPaused) {
  if (m_IsPaused == isPaused || m_HasQuit) return;
  m_IsPaused = isPaused;
  // Systems wake before the components and go to sleep after them, so components hear of both
  // changes while the systems are awake.
  if (!isPaused) RunSystems(&WorldSystem::OnPause, false);
  // The plus turns each lambda into a plain function pointer, which gives both branches one type.
  TellAll(isPaused ? +[](Component& component) { component.OnPause(true); }
                   : +[](Component& component) { component.OnPause(false); });
  if (isPaused) RunSystems(&WorldSystem::OnPause, true);
}

void World::Quit() {
  if (m_IsQuitting) return;
  SetPaused(true);
  m_IsQuitting = true;
  TellAll([](Component& component) { component.OnQuit(); });
  // From here on SetPaused does nothing, so the pause state stays as it is.
  m_HasQuit = true;
}

bool World::IsRunningIn(const SceneObject& object) const {
  for (const Running* running = m_Running; running; running = running->m_Before)
    if (running->m_Component && running->m_Component->GetSceneObject().IsBelow(object)) return true;
  return false;
}

bool World::IsInCallback() const {
  for (const Running* running = m_Running; running; running = running->m_Before)
    if (!running->m_IsTask) return true;
  return false;
}

Scene& World::GetActiveScene() {
  Scene* active = m_ActiveScene.Get();
  // A scene that is being destroyed is never returned: the first other one takes its place as the
  // active scene, and if there is none, a new one is made.
  if (active && !active->IsBeingDestroyed()) return *active;
  for (const auto& scene : m_Scenes)
    if (!scene->IsBeingDestroyed()) {
      m_ActiveScene = scene.get();
      return *scene;
    }
  Scene& scene = Scenes::Create("Scene");
  m_ActiveScene = &scene;
  return scene;
}

Scene& World::GetSceneForNewObject() {
  Component* running = GetRunningComponent();
  Scene* scene = running ? running->GetSceneObject().GetScene() : nullptr;
  // An object made by a component of the kept scene goes to the active scene, and so does not
  // outlive scene changes just because of its maker.
  return scene && scene != m_KeptScene.get() && !scene->IsBeingDestroyed() ? *scene : GetActiveScene();
}

}  // namespace Engine
