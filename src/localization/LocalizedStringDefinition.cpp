/*
 * Binds the fields "Key" and "DefaultValue" of a text definition to its members, and registers the
 * class with the engine.
 */
#include "localization/LocalizedStringDefinition.h"

#include "engine/core/Fields.h"

namespace KippoLocalization {

void LocalizedStringDefinition::Declare(Engine::ClassBuilder& c) {
  c.Field("Key", &LocalizedStringDefinition::m_Key);
  c.Field("DefaultValue", &LocalizedStringDefinition::m_DefaultValue);
}

}  // namespace KippoLocalization

ENGINE_CLASS(KippoLocalization::LocalizedStringDefinition)
