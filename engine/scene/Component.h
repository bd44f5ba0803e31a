#pragma once

#include <string_view>
#include <vector>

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

  SceneObject* m_SceneObject = nullptr;
  RunningTask* m_FirstTask = nullptr;
  bool m_IsEnabled = true;
  bool m_IsPresent = false;
  bool m_IsCreated = false;
  bool m_IsCreating = false;
  // Its destruction has begun: nothing switches it on again.
  bool m_IsGone = false;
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

}  // namespace Engine
