#pragma once

#include "engine/drawing/Mesh.h"
#include "localization/references/LocalizedReferenceTo.h"

namespace KippoLocalization {

// A picture for each language.
class LocalizedMeshReference final : public LocalizedReferenceTo<Engine::Mesh> {};

}  // namespace KippoLocalization
