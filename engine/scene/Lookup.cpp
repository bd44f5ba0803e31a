#include "engine/scene/Lookup.h"

#include <stdexcept>

#include "engine/core/Format.h"
#include "engine/core/TypeName.h"

namespace Engine {

void ThrowNotFound(const Component& owner, const std::type_info& type, SearchIn where) {
  const char* place = where == SearchIn::Parents    ? "on or above"
                      : where == SearchIn::Children ? "on or below"
                      : where == SearchIn::Scenes   ? "in any scene for"
                                                    : "on";
  throw std::logic_error(Format("Missing reference: {0} finds no {1} {2} \"{3}\".",
                                FullTypeName(typeid(owner)), FullTypeName(type), place,
                                owner.GetSceneObject().GetPath()));
}

}  // namespace Engine
