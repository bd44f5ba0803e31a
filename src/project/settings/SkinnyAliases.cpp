/*
 * Declares the fields of the alias records and loads the settings asset that holds them by its
 * resource name.
 */
#include "project/settings/SkinnyAliases.h"

#include <filesystem>

#include "engine/assets/Resources.h"
#include "engine/core/Fields.h"

using namespace Engine;

namespace KippoApp::Content {

void SkinnyAlias::Declare(ClassBuilder& c) {
  c.Field("ContentName", &SkinnyAlias::ContentName);
  c.Field("ContentPath", &SkinnyAlias::ContentPath);
  c.Field("LinkPath", &SkinnyAlias::LinkPath);
}

void SkinnyAliases::Declare(ClassBuilder& c) {
  c.Field("SearchFilter", &SkinnyAliases::m_SearchFilter);
  c.Field("ModuleLinkPath", &SkinnyAliases::m_ModuleLinkPath);
  c.Field("AllSkinnyAliases", &SkinnyAliases::m_AllSkinnyAliases);
}

SkinnyAliases* SkinnyAliases::GetInstance() {
  // Resources are asked for by bare name, so the folders and the extension are cut off:
  // "Assets/Project/Resources/SkinnyAliases.asset" becomes "SkinnyAliases".
  return Engine::Resources::Load<SkinnyAliases>(std::filesystem::path(AssetPath).stem().string());
}

}  // namespace KippoApp::Content

ENGINE_CLASS(KippoApp::Content::SkinnyAliases)
