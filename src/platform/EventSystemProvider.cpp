/*
 * Keeps one event system for each world: the first call makes it, and later calls return it while
 * the reference holds.
 */
#include "platform/EventSystemProvider.h"

#include "engine/core/PerWorld.h"
#include "engine/frame/LoadHook.h"
#include "platform/BuiltInComponent.h"

using namespace Engine;

namespace KippoCore::EventSystems::EventSystemProvider {

static const LoadHook s_Create(LoadHook::BeforeFirstScene, &InitializeOnLoad);

EventSystem& GetEventSystem() {
  static PerWorld<Ref<EventSystem>> s_EventSystem;
  if (!*s_EventSystem) {
    const auto* source = KippoPlatform::LoadBuiltInComponent<EventSystem>("EventSystem");
    // The loaded component belongs to the template itself, so the scene gets a clone and the
    // template stays as it is.
    s_EventSystem = source ? &Clone(*source) : &EventSystem::Get();
  }
  (*s_EventSystem)->GetSceneObject().KeepAcrossScenes();
  return **s_EventSystem;
}

void InitializeOnLoad() { GetEventSystem(); }

}  // namespace KippoCore::EventSystems::EventSystemProvider
