/*
 * Keeps a component's callbacks in step with its state. SetEnabled first updates the presence that
 * engine parts listen to, then Settle compares the wanted state with m_IsOn and calls OnCreate,
 * OnEnable or OnDisable as needed. Callbacks may change the component again, so the flags are set
 * before each call and a nested Settle sees the new state. Subscriptions and registrations collect
 * in m_Connections, and DisconnectAll undoes them once the component is off.
 */
#include "engine/scene/Component.h"

#include <algorithm>
#include <stdexcept>

#include "engine/core/Log.h"
#include "engine/core/TypeName.h"
#include "engine/frame/World.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Transform.h"

namespace Engine {

Component::~Component() = default;

Transform& Component::GetTransform() const { return m_SceneObject->GetTransform(); }
const std::string& Component::GetName() const {
  // Without a scene object the component falls back on the name of its own.
  return m_SceneObject ? m_SceneObject->GetName() : Object::GetName();
}
void Component::SetName(std::string name) { m_SceneObject->SetName(std::move(name)); }
bool Component::IsBeingDestroyed() const {
  return Object::IsBeingDestroyed() || (m_SceneObject && m_SceneObject->IsBeingDestroyed());
}
Asset* Component::GetOwningAsset() { return m_SceneObject ? m_SceneObject->GetOwningAsset() : nullptr; }

bool Component::IsActiveAndEnabled() const {
  return m_IsEnabled && !m_IsOffForGood && m_SceneObject && m_SceneObject->IsActive();
}

void Component::SetEnabled(bool isEnabled) {
  if (m_IsEnabled == isEnabled) return;
  m_IsEnabled = isEnabled;
  if (!m_SceneObject) return;
  UpdatePresence();
  // Being switched off is no reason to be created before its turn.
  if (isEnabled || m_IsCreated) Settle();
}

void Component::UpdatePresence() {
  bool isPresent = IsActiveAndEnabled() && !Object::IsBeingDestroyed();
  if (isPresent == m_IsPresent) return;
  // Stored before the call, so a nested update to the same state returns early and tells nothing
  // twice.
  m_IsPresent = isPresent;
  OnPresenceChanged(isPresent);
}

void Component::Settle() {
  // The outer call goes on when the creation callback returns.
  if (m_IsCreating) return;
  World& world = World::Current();
  if (!m_IsCreated) {
    // Only the object must be active here, not the component's own switch: a disabled component
    // gets OnCreate but no OnEnable.
    if (!m_SceneObject->IsActive() || m_IsOffForGood || world.HasQuit()) return;
    // If OnCreate calls SetEnabled(false), the nested Settle returns at once because of
    // m_IsCreating. The outer one then works out shouldBeOn as false, equal to m_IsOn, and
    // OnEnable is not called.
    m_IsCreated = m_IsCreating = true;
    world.Call(*this, &Component::OnCreate);
    m_IsCreating = false;
  }
  bool shouldBeOn = IsActiveAndEnabled();
  if (shouldBeOn == m_IsOn) return;
  // Set before the callback: an OnEnable that disables its component runs the whole switch-off,
  // OnDisable included, inside itself.
  m_IsOn = shouldBeOn;
  uint32_t callbacks = GetClass()->GetCallbacks();
  if (shouldBeOn) {
    world.GetCallbackLists().Add(*this);
    if (callbacks & ClassInfo::Enable) world.Call(*this, &Component::OnEnable);
  } else {
    world.GetCallbackLists().Remove(*this);
    if (callbacks & ClassInfo::Disable) world.Call(*this, &Component::OnDisable);
  }
  // Also after an OnEnable that switched its component off and then went on.
  DisconnectAll();
}

void Component::Connect(const Connection& connection) {
  // Drops entries whose source has gone, and an equal one, so that a repeated subscription is held
  // once and at the end. Static events have no Source and are not taken for gone.
  std::erase_if(m_Connections, [&](const Connection& other) {
    return (other.Source && !other.Owner) ||
           (other.Source == connection.Source && other.Call == connection.Call);
  });
  m_Connections.push_back(connection);
}

void Component::Disconnect(Referable& owner, Connection::Undo subscription) {
  auto matches = [&](const Connection& connection) {
    return connection.Owner == &owner &&
           (subscription ? connection.Call == subscription : connection.IsRegistration);
  };
  // Undoing calls the source, which may change the list.
  for (;;) {
    auto found = std::ranges::find_if(m_Connections, matches);
    if (found == m_Connections.end()) return;
    const Connection connection = *found;
    // Taken off the list before the undo runs, so that a nested call cannot undo it a second time.
    m_Connections.erase(found);
    connection.Call(connection.Source, *this);
  }
}

void Component::DisconnectAll() {
  // Undoes the newest first. m_IsOn is tested each round, because an undo may lead to the
  // component being enabled again, whose new connections must stay.
  while (!m_IsOn && !m_Connections.empty()) {
    const Connection connection = m_Connections.back();
    m_Connections.pop_back();
    // The source has gone and its pointer must not be used. A static event has neither Source nor
    // Owner and is still undone.
    if (connection.Source && !connection.Owner) continue;
    World::Running running(World::Current(), this);
    try {
      connection.Call(connection.Source, *this);
    } catch (...) {
      // One failing undo is logged and the rest still run.
      Log::CurrentException(this);
    }
  }
}

void Component::ThrowNotRegistered(const std::type_info& manager) const {
  throw std::logic_error(
      Format("{0} cannot register with {1}, which takes no such member with these arguments.",
             FullTypeName(typeid(*this)), FullTypeName(manager)));
}

TaskHandle Component::StartTask(std::string_view name, FrameTask task) {
  World& world = World::Current();
  return world.GetTasks().Start(world, *this, name, std::move(task));
}
void Component::StopTask(TaskHandle task) {
  if (RunningTask* running = task.Get()) World::Current().GetTasks().Stop(*running);
}
void Component::StopTask(std::string_view name) { World::Current().GetTasks().StopAll(*this, name); }
void Component::StopAllTasks() { World::Current().GetTasks().StopAll(*this); }

}  // namespace Engine
