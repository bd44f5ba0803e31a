#pragma once

#include <string_view>

#include "engine/assets/Resources.h"
#include "engine/assets/Template.h"

namespace KippoPlatform {

// The T on the top object of a template that is built into the app; not a copy. Null when there is none.
template <class T>
T* LoadBuiltInComponent(std::string_view name) {
  const auto* source = Engine::Resources::Load<Engine::Template>(name);
  return source ? source->GetRoot().GetComponent<T>() : nullptr;
}

}  // namespace KippoPlatform
