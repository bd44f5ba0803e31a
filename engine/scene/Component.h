#pragma once

#include <string_view>
#include <vector>

#include "engine/core/As.h"
#include "engine/core/ClassInfo.h"
#include "engine/core/Object.h"
#include "engine/frame/FrameTask.h"

namespace Engine {

class SceneObject;
class Transform;

// What a scene object does. Subclasses override the callbacks they need, publicly; a per-frame callback that
// is not overridden costs nothing. engine/README.md tells when each callback runs.
class Component : public Object {
 public:
  ~Component() override;

  // Components of a lower order are called first within each pass of a frame. Redeclare it to change it.
  static constexpr int CallbackOrder = 0;

  // Once, when the object first becomes active in the scene; also for a component that is switched off.
  virtual void OnCreate() {}
  virtual void OnEnable() {}
  virtual void OnDisable() {}
  // Once, before the first of the three callbacks below.
  virtual void OnStart() {}
  virtual void OnFrame() {}
  virtual void OnLateFrame() {}
  // Before each physics step.
  virtual void OnFixedStep() {}
  // Only if it was created.
  virtual void OnDestroy() {}
  // The app was hidden (true) or shown again (false).
  virtual void OnPause(bool) {}
  virtual void OnQuit() {}

  SceneObject& GetSceneObject() const { return *m_SceneObject; }
  Transform& GetTransform() const;
  const std::string& GetName() const override;
  void SetName(std::string name) override;
  bool IsBeingDestroyed() const override;
  Asset* GetOwningAsset() override;

  // Its own switch.
  bool IsEnabled() const { return m_IsEnabled; }
  void SetEnabled(bool isEnabled);
  // Switched on, on an object that is active in the scene.
  bool IsActiveAndEnabled() const;

  // Runs a task on this component. The first step runs inside the call. Deactivating the object or destroying
  // the component ends it; on an inactive object nothing is started and an error is logged.
  TaskHandle StartTask(FrameTask task) { return StartTask({}, std::move(task)); }
  TaskHandle StartTask(std::string_view name, FrameTask task);
  // Any of them may be called from inside the task, which then runs on to its next wait.
  void StopTask(TaskHandle task);
  void StopTask(std::string_view name);
  void StopAllTasks();

  // Look-ups on its own object; see SceneObject.
  template <class T>
  T* GetComponent() const;
  template <class T>
  T* GetComponentInParents() const;
  template <class T>
  T* GetComponentInChildren(bool includeInactive = false) const;
  template <class T>
  std::vector<T*> GetComponentsInChildren(bool includeInactive = false) const;

 protected:
  // Subscriptions and registrations are undone after the next OnDisable, so make them in OnEnable or later. A
  // source is given in any form (see As.h); one that is none is skipped, and one that goes is forgotten.
  //
  //   Subscribe<&Socket::OnDidAttach, &CarouselDriver::OnDidAttachLeft>(m_LeftSocket);
  //   RegisterWith(SpotManager::GetInstance());

  // The event is a member of the source, or a method that gives it. Subscribing again moves the handler to
  // the end. For a static event leave out the source.
  template <auto Event, auto Handler, class Source>
  void Subscribe(const Source& source);
  template <auto Event, auto Handler>
  void Subscribe();
  // For a source that leaves before the component is disabled, such as the piece in a socket.
  template <auto Event, auto Handler, class Source>
  void Unsubscribe(const Source& source);
  // The manager's class says how; see Registration.h. The arguments go to its method that adds.
  template <class Manager, class... Arguments>
  void RegisterWith(const Manager& manager, const Arguments&... arguments);
  template <class Manager>
  void UnregisterFrom(const Manager& manager);

  // For the engine's own parts (renderers, colliders, sounds): the component came to be, or ceased to be,
  // switched on in an active object. It runs before any callback that the same change causes.
  virtual void OnPresenceChanged(bool /*isPresent*/) {}

 private:
  friend class CallbackLists;
  friend class DestroyQueue;
  friend class SceneObject;
  friend class TaskScheduler;
  friend class World;

  // Brings the callbacks up to the present state; safe to repeat.
  void Settle();
  void UpdatePresence();

  // A subscription or registration, and how to undo it.
  struct Connection {
    using Undo = void (*)(void* source, Object& component);
    // Tells whether the source is still there. A static event has neither.
    Ref<Referable> Owner;
    void* Source;
    Undo Call;
    bool IsRegistration;
  };
  void Connect(const Connection& connection);
  // Undoes one subscription to the source, or without one all registrations with it.
  void Disconnect(Referable& owner, Connection::Undo subscription);
  // Stops as soon as the component is enabled again.
  void DisconnectAll();
  [[noreturn]] void ThrowNotRegistered(const std::type_info& manager) const;
  template <auto Event, auto Handler>
  static void RemoveHandler(void* source, Object& component);

  SceneObject* m_SceneObject = nullptr;
  RunningTask* m_FirstTask = nullptr;
  std::vector<Connection> m_Connections;
  bool m_IsEnabled = true;
  bool m_IsPresent = false;
  bool m_IsCreated = false;
  bool m_IsCreating = false;
  // Its destruction has begun: nothing switches it on again.
  bool m_IsOffForGood = false;
  // OnEnable was called, OnDisable not yet.
  bool m_IsOn = false;
  bool m_IsStarted = false;
  bool m_IsWaitingForStart = false;
  // Its places in the lists of per-frame callbacks.
  int32_t m_ListIndex[3] = {-1, -1, -1};
};

}  // namespace Engine

#include "engine/scene/SceneObject.h"

namespace Engine {

template <class T>
T* Component::GetComponent() const {
  return m_SceneObject->GetComponent<T>();
}
template <class T>
T* Component::GetComponentInParents() const {
  return m_SceneObject->GetComponentInParents<T>();
}
template <class T>
T* Component::GetComponentInChildren(bool includeInactive) const {
  return m_SceneObject->GetComponentInChildren<T>(includeInactive);
}
template <class T>
std::vector<T*> Component::GetComponentsInChildren(bool includeInactive) const {
  return m_SceneObject->GetComponentsInChildren<T>(includeInactive);
}

template <auto Event, auto Handler, class Source>
void Component::Subscribe(const Source& source) {
  ClassOf<Event>* sender = PointerTo(source);
  if (!sender) return;
  std::invoke(Event, *sender).template Add<Handler>(*Cast<ClassOf<Handler>>(this));
  Connect({&dynamic_cast<Referable&>(*sender), sender, &RemoveHandler<Event, Handler>, false});
}
template <auto Event, auto Handler>
void Component::Subscribe() {
  Event->template Add<Handler>(*Cast<ClassOf<Handler>>(this));
  Connect({nullptr, nullptr, &RemoveHandler<Event, Handler>, false});
}
template <auto Event, auto Handler, class Source>
void Component::Unsubscribe(const Source& source) {
  if (ClassOf<Event>* sender = PointerTo(source))
    Disconnect(dynamic_cast<Referable&>(*sender), &RemoveHandler<Event, Handler>);
}
template <auto Event, auto Handler>
void Component::RemoveHandler([[maybe_unused]] void* source, Object& component) {
  auto& listener = *Cast<ClassOf<Handler>>(&component);
  if constexpr (std::is_member_pointer_v<decltype(Event)>)
    std::invoke(Event, *static_cast<ClassOf<Event>*>(source)).template Remove<Handler>(listener);
  else
    Event->template Remove<Handler>(listener);
}

template <class Manager, class... Arguments>
void Component::RegisterWith(const Manager& manager, const Arguments&... arguments) {
  auto* registry = PointerTo(manager);
  if (!registry) return;
  using Class = std::remove_pointer_t<decltype(registry)>;
  auto added = [&](Connection::Undo undo) {
    Connect({&dynamic_cast<Referable&>(*registry), registry, undo, true});
  };
  if (!Class::Registration::Register(*registry, *this, added, arguments...))
    ThrowNotRegistered(typeid(Class));
}
template <class Manager>
void Component::UnregisterFrom(const Manager& manager) {
  if (auto* registry = PointerTo(manager)) Disconnect(dynamic_cast<Referable&>(*registry), nullptr);
}

}  // namespace Engine
