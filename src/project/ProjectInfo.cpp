/*
 * Loads the settings asset that describes the app and answers questions about its playsets.
 * GetInstance keeps the loaded asset for later callers, and lookups by class go through IndexOf.
 * Whether the bundles are all local is worked out from the bundle map once and then remembered in
 * the asset.
 */
#include "project/ProjectInfo.h"

#include <algorithm>

#include "content/bundles/AssetBundleMap.h"
#include "engine/assets/Resources.h"
#include "engine/core/PerWorld.h"

using namespace Engine;
using KippoCore::AssetBundles::AssetBundleMap;

namespace KippoApp::Project {

// The strings are the names of the fields in the settings file, so a name changed here has to
// change there too.
void ProjectInfo::Declare(ClassBuilder& c) {
  c.Field("ContentInfo", &ProjectInfo::m_ContentInfo);
  c.Field("MainScene", &ProjectInfo::m_MainScene);
  c.Field("NavigateToContentScene", &ProjectInfo::m_NavigateToContentScene);
  c.Field("NavigateToContentTransition", &ProjectInfo::m_NavigateToContentTransition);
  c.Field("NavigateToContentLoadingSpinner", &ProjectInfo::m_NavigateToContentLoadingSpinner);
  c.Field("NavigateToProjectScene", &ProjectInfo::m_NavigateToProjectScene);
  c.Field("NavigateToProjectTransition", &ProjectInfo::m_NavigateToProjectTransition);
  c.Field("NavigateToProjectLoadingSpinner", &ProjectInfo::m_NavigateToProjectLoadingSpinner);
  c.Field("NavigateToErrorScene", &ProjectInfo::m_NavigateToErrorScene);
  c.Field("NavigateToErrorTransition", &ProjectInfo::m_NavigateToErrorTransition);
  c.Field("IsOnlyUsingLocalResources", &ProjectInfo::m_IsOnlyUsingLocalResources);
}

ProjectInfo* ProjectInfo::GetInstance() {
  // Held, so that nobody waits for it again in the middle of play.
  static PerWorld<AssetHandle<ProjectInfo>> s_Instance;
  // A load that finds nothing leaves the handle empty, and the next call tries again.
  if (!*s_Instance) s_Instance = Resources::Load<ProjectInfo>("ProjectInfo");
  return s_Instance->Get();
}

bool ProjectInfo::IsOnlyUsingLocalResources() {
  // The member is also a declared field, so a settings file that gives 0 or 1 decides the answer
  // and the bundle map is not asked.
  if (m_IsOnlyUsingLocalResources < 0) {
    auto isRemote = [](const std::string& bundle) {
      return KippoCore::AssetBundles::IsRemote(AssetBundleMap::GetInstance().GetAdaptorType(bundle));
    };
    m_IsOnlyUsingLocalResources =
        std::ranges::none_of(m_ContentInfo, [&](const AssetHandle<Content::ContentInfo>& content) {
          // One remote bundle, of either kind, makes the answer no. Empty entries are passed over,
          // and an empty list gives yes.
          return content && (isRemote(content->GetResourceAssetBundleName()) ||
                             isRemote(content->GetSceneAssetBundleName()));
        });
  }
  return m_IsOnlyUsingLocalResources == 1;
}

int ProjectInfo::IndexOf(const ClassInfo& type) const {
  // Classes are compared by address, so an entry of a derived class does not match. Empty entries
  // become null, which is not equal to the address of type. Of two entries with the same class the
  // first is found.
  auto found = std::ranges::find(m_ContentInfo, &type, [](const AssetHandle<Content::ContentInfo>& content) {
    return content ? content->GetClass() : nullptr;
  });
  return found == m_ContentInfo.end() ? -1 : static_cast<int>(found - m_ContentInfo.begin());
}

Content::ContentInfo* ProjectInfo::GetContentInfo(const ClassInfo& type) const {
  int index = IndexOf(type);
  return index < 0 ? nullptr : m_ContentInfo[static_cast<size_t>(index)].Get();
}

}  // namespace KippoApp::Project

ENGINE_CLASS(KippoApp::Project::ProjectInfo)
