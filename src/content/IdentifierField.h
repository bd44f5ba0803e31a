#pragma once

#include <string>

#include "engine/core/Fields.h"

namespace KippoCore {

// Reads the identifier of an asset or scene, which the content builder writes where an author wrote the path
// of a file. Null in the file gives an empty one.
std::string ReadIdentifier(const Engine::Json& json, Engine::FieldReader& reader);

}  // namespace KippoCore
