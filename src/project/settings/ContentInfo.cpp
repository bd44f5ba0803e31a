/*
 * Gives the class builder the fields that describe a playset.
 */
#include "project/settings/ContentInfo.h"

namespace KippoApp::Content {

// Pure virtual in the header, but it still needs a body, because the destructor of each subclass
// calls it.
ContentInfo::~ContentInfo() = default;

void ContentInfo::Declare(Engine::ClassBuilder& c) {
  // These names are written apart from the members, so renaming a member does not change them.
  c.Field("ResourceAssetBundleName", &ContentInfo::m_ResourceAssetBundleName);
  c.Field("SceneAssetBundleName", &ContentInfo::m_SceneAssetBundleName);
  c.Field("MainScene", &ContentInfo::m_MainScene);
  c.Field("DynamicsManager", &ContentInfo::m_DynamicsManager);
  c.Field("GraphicsSettings", &ContentInfo::m_GraphicsSettings);
  c.Field("Physics2DSettings", &ContentInfo::m_Physics2DSettings);
  c.Field("TagManager", &ContentInfo::m_TagManager);
  c.Field("TimeManager", &ContentInfo::m_TimeManager);
}

}  // namespace KippoApp::Content
