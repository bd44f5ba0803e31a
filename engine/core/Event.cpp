/*
 * Logs a listener's exception; an owner that is no Object gives no context.
 */
#include "engine/core/Event.h"

#include "engine/core/Object.h"

namespace Engine {

void LogListenerException(const Ref<Referable>& owner) {
  Log::CurrentException(dynamic_cast<const Object*>(owner.Get()));
}

}  // namespace Engine
