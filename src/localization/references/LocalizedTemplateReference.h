#pragma once

#include "engine/scene/SceneObject.h"
#include "localization/references/LocalizedReferenceTo.h"

namespace KippoLocalization {

// A template for each language. What is loaded is its top object, ready for Clone.
class LocalizedTemplateReference final : public LocalizedReferenceTo<Engine::SceneObject> {};

}  // namespace KippoLocalization
