/*
 * Names the fields that hold a playset's bundles and main scene.
 */
#include "content/settings/ContentInfo.h"

namespace KippoApp::Content {

// Pure in the header, but the destructors of subclasses still call it, so it needs a body.
ContentInfo::~ContentInfo() = default;

void ContentInfo::Declare(Engine::ClassBuilder& c) {
  c.Field("ResourceAssetBundleName", &ContentInfo::m_ResourceAssetBundleName);
  c.Field("SceneAssetBundleName", &ContentInfo::m_SceneAssetBundleName);
  c.Field("MainScene", &ContentInfo::m_MainScene);
}

}  // namespace KippoApp::Content
