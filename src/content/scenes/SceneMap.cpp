/*
 * Looks up scenes in a map asset that is loaded from the resources by the name "SceneMap". A GUID
 * leads to the bundle name and the asset path, and an asset path leads back to the GUID. Each
 * look-up goes through GetInstance, which asks the resources for the map again.
 */
#include "content/scenes/SceneMap.h"

#include <filesystem>
#include <stdexcept>

#include "engine/assets/Resources.h"
#include "engine/core/Fields.h"

using namespace Engine;

namespace KippoCore::Scenes {

void SceneMapValue::Declare(ClassBuilder& c) {
  c.Field("AssetPath", &SceneMapValue::AssetPath);
  c.Field("Guid", &SceneMapValue::Guid);
  c.Field("AssetBundleName", &SceneMapValue::AssetBundleName);
}

void SceneMap::Declare(ClassBuilder& c) { c.Field("Values", &SceneMap::m_Values); }

SceneMap& SceneMap::GetInstance() {
  SceneMap* map = Engine::Resources::Load<SceneMap>("SceneMap");
  if (!map) throw std::logic_error("Could not load scene map.");
  return *map;
}

bool SceneMap::Contains(std::string_view guid) { return GetInstance().HasValueForGuid(guid); }

std::string SceneMap::GetAssetBundleName(std::string_view guid) {
  return GetInstance().ValueForGuid(guid).AssetBundleName;
}

std::string SceneMap::GetAssetPath(std::string_view guid) {
  return GetInstance().ValueForGuid(guid).AssetPath;
}

std::string SceneMap::GetScenePath(std::string_view guid) { return AssetPathToScenePath(GetAssetPath(guid)); }

SceneReference SceneMap::GetSceneReference(std::string_view assetPath) {
  return SceneReference(GetInstance().ValueForAssetPath(assetPath).Guid);
}

// Drops the last extension, then everything up to the first slash:
// "content/scenes/pond.night.yaml" becomes "content/scenes/pond.night", then "scenes/pond.night".
// A path without a slash gives an empty string, and so GetScenePath stays empty for an unknown
// scene.
std::string SceneMap::AssetPathToScenePath(std::string_view assetPath) {
  std::string path = std::filesystem::path(assetPath).replace_extension();
  size_t slash = path.find('/');
  return slash == std::string::npos ? "" : path.substr(slash + 1);
}

}  // namespace KippoCore::Scenes

ENGINE_CLASS(KippoCore::Scenes::SceneMap)
