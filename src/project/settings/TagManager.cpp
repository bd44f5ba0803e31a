/*
 * Fills a new record with default layer names and declares its fields.
 */
#include "project/settings/TagManager.h"

#include "engine/core/Fields.h"

namespace KippoApp::Content {

void TagManager::Declare(Engine::ClassBuilder& c) {
  c.Field("Layers", &TagManager::m_Layers);
  c.Field("Tags", &TagManager::m_Tags);
}

TagManager::TagManager() : m_Layers{"Default", "TransparentFX", "Ignore Raycast", "", "Water", "UI"} {
  // The six names above are followed by 26 empty ones.
  m_Layers.resize(32);
}

}  // namespace KippoApp::Content

ENGINE_CLASS(KippoApp::Content::TagManager)
