#pragma once

#include <string>

#include "engine/core/Fields.h"

namespace KippoCore {

// What the value of an enumeration is called, for log lines and events.
template <class E>
std::string NameOf(E value) {
  return Engine::FieldKind<E>::Write(value).AsText();
}

}  // namespace KippoCore
