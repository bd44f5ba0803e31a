/*
 * Builds the error for a required component that a search did not find, naming who searched, for
 * what type, where, and the object's path.
 */
#include "engine/scene/Lookup.h"

#include <stdexcept>

#include "engine/core/Format.h"
#include "engine/core/TypeName.h"

namespace Engine {

void ThrowNotFound(const SceneObject& object, const std::type_info& type, SearchIn where,
                   const Component* seeker) {
  // Self and SelfOrAdd both read "on". Without a seeker, a search in Parents gives "There is no",
  // the type, "on or above" and the path.
  const char* range = where == SearchIn::Parents    ? "on or above"
                      : where == SearchIn::Children ? "on or below"
                      : where == SearchIn::Scenes   ? "in any scene for"
                                                    : "on";
  throw std::logic_error(Format("Missing reference: {0} no {1} {2} \"{3}\".",
                                seeker ? FullTypeName(typeid(*seeker)) + " finds" : "There is",
                                FullTypeName(type), range, object.GetPath()));
}

}  // namespace Engine
