#pragma once

#include <string>
#include <string_view>

#include "engine/core/Fields.h"

namespace KippoCore {

// Reads the identifier of an asset or scene, which the content builder writes where an author wrote the path
// of a file. Null in the file gives an empty one. The builder also refuses one that is not in the map of its
// kind.
std::string ReadIdentifier(const Engine::Json& json, Engine::FieldReader& reader, std::string_view kind,
                           bool (*isInMap)(std::string_view));

}  // namespace KippoCore
