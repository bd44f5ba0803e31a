#pragma once

#include <type_traits>

#include "engine/core/Log.h"
#include "engine/frame/World.h"
#include "engine/scene/Component.h"

namespace KippoUtils {

// Calls one of several observers. What escapes from it is logged and reads as "no", so that the others still
// get their turn. One that is gone is skipped.
template <class Observer, class Result, class... Parameters>
Result CallObserver(const Engine::Ref<Observer>& reference, Result (Observer::*method)(Parameters...),
                    std::type_identity_t<Parameters>... arguments) {
  Observer* observer = reference.Get();
  if (!observer) return Result();
  Engine::Component* component = dynamic_cast<Engine::Component*>(observer);
  Engine::World::Running running(Engine::World::Current(), component);
  try {
    return (observer->*method)(arguments...);
  } catch (...) {
    Engine::Log::CurrentException(component);
    return Result();
  }
}

}  // namespace KippoUtils
