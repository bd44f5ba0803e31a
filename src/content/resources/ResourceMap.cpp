/*
 * Answers look-ups by identifier or by path from a single map asset. The static look-ups go
 * through GetInstance, which gets the map from the built-in resources and throws when it is not
 * there, and the base class finds the entry. The path tests at the end need no map, as they look
 * only at the text.
 */
#include "content/resources/ResourceMap.h"

#include <stdexcept>

#include "engine/assets/Resources.h"
#include "engine/core/Fields.h"

namespace KippoCore::Resources {
namespace {

// The slashes on both sides make only whole folder names match. With the name "Resources", the
// path "a/Resources/b" matches, but "a/_Resources_/b" does not, and neither does "Resources/b",
// which has no slash in front.
bool HasFolder(std::string_view path, const std::string& name) {
  return path.find("/" + name + "/") != std::string_view::npos;
}

}  // namespace

void ResourceMapValue::Declare(Engine::ClassBuilder& c) {
  c.Field("AssetPath", &ResourceMapValue::AssetPath);
  c.Field("Guid", &ResourceMapValue::Guid);
  c.Field("AssetBundleName", &ResourceMapValue::AssetBundleName);
  c.Field("ResourcePath", &ResourceMapValue::ResourcePath);
}

void ResourceMap::Declare(Engine::ClassBuilder& c) { c.Field("Values", &ResourceMap::m_Values); }

ResourceMap& ResourceMap::GetInstance() {
  ResourceMap* map = Engine::Resources::Load<ResourceMap>("ResourceMap");
  if (!map) throw std::logic_error("Could not load resource map.");
  return *map;
}

bool ResourceMap::Contains(std::string_view guid) { return GetInstance().HasValueForGuid(guid); }

std::string ResourceMap::GetAssetBundleName(std::string_view guid) {
  return GetInstance().ValueForGuid(guid).AssetBundleName;
}

std::string ResourceMap::GetAssetPath(std::string_view guid) {
  return GetInstance().ValueForGuid(guid).AssetPath;
}

std::string ResourceMap::GetResourcePath(std::string_view guid) {
  return GetInstance().ValueForGuid(guid).ResourcePath;
}

// The reference keeps only the identifier, so the path is needed just for this one look-up.
Engine::AssetHandle<ResourceReference> ResourceMap::GetResourceReference(std::string_view assetPath) {
  return ResourceReference::Create(GetInstance().ValueForAssetPath(assetPath).Guid);
}

bool ResourceMap::IsResourcePath(std::string_view path) {
  return IsCustomResourcePath(path) || IsEngineResourcePath(path);
}
bool ResourceMap::IsCustomResourcePath(std::string_view path) {
  return HasFolder(path, ResourceFolderName::Custom);
}
bool ResourceMap::IsEngineResourcePath(std::string_view path) {
  return HasFolder(path, ResourceFolderName::Engine);
}

}  // namespace KippoCore::Resources

ENGINE_CLASS(KippoCore::Resources::ResourceMap)
