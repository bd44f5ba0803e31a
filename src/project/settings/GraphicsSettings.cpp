/*
 * Declares the one field of the record, the list of shader names, to the engine.
 */
#include "project/settings/GraphicsSettings.h"

#include "engine/core/Fields.h"

namespace KippoApp::Content {

void GraphicsSettings::Declare(Engine::ClassBuilder& c) {
  c.Field("AlwaysIncludedShaders", &GraphicsSettings::m_AlwaysIncludedShaders);
}

}  // namespace KippoApp::Content

ENGINE_CLASS(KippoApp::Content::GraphicsSettings)
