#pragma once

#include "engine/assets/Asset.h"
#include "localization/references/LocalizedReferenceTo.h"

namespace KippoLocalization {

// An asset of any kind for each language.
class LocalizedResourceReference final : public LocalizedReferenceTo<Engine::Asset> {};

}  // namespace KippoLocalization
