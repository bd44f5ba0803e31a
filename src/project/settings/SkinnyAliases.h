#pragma once

#include <string>
#include <vector>

#include "engine/assets/Asset.h"

namespace KippoApp::Content {

// Another place for the content of a playset, for those who build the app without all of them.
struct SkinnyAlias {
  static void Declare(Engine::ClassBuilder& c);

  std::string ContentName, ContentPath, LinkPath;
};

// All of these places, in the settings file Resources/SkinnyAliases.yaml.
class SkinnyAliases final : public Engine::Asset {
 public:
  static constexpr char AssetPath[] = "Assets/Project/Resources/SkinnyAliases.asset";

  static void Declare(Engine::ClassBuilder& c);

  // Null when the app was built without it.
  static SkinnyAliases* GetInstance();

  const std::string& GetSearchFilter() const { return m_SearchFilter; }
  const std::string& GetModuleLinkPath() const { return m_ModuleLinkPath; }
  const std::vector<SkinnyAlias>& GetAllSkinnyAliases() const { return m_AllSkinnyAliases; }

 private:
  std::string m_SearchFilter, m_ModuleLinkPath;
  std::vector<SkinnyAlias> m_AllSkinnyAliases;
};

}  // namespace KippoApp::Content
