/*
 * Makes an object that carries the indicator; its removal when the new scene is there comes from
 * LoadingIndicator.
 */
#include "navigation/EmptyLoadProgressIndicator.h"

namespace KippoNavigation {

EmptyLoadProgressIndicator& EmptyLoadProgressIndicator::Create() {
  return Engine::SceneObject::Create("EmptyLoadProgressIndicator").AddComponent<EmptyLoadProgressIndicator>();
}

}  // namespace KippoNavigation

ENGINE_CLASS(KippoNavigation::EmptyLoadProgressIndicator)
