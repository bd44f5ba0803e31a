#pragma once

#include <string>
#include <string_view>

#include "content/IdentifierMap.h"
#include "content/scenes/SceneReference.h"

namespace KippoCore::Scenes {

struct SceneMapValue {
  static void Declare(Engine::ClassBuilder& c);

  std::string AssetPath;
  std::string Guid;
  // Empty for a scene that is built into the app.
  std::string AssetBundleName;
};

// Knows for each scene where it is. The content builder writes it.
class SceneMap final : public IdentifierMap<SceneMapValue> {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // Throws when the app was built without it, and so do all look-ups.
  static SceneMap& GetInstance();

  // These are empty for a scene that is not in the map.
  static bool Contains(std::string_view guid);
  static std::string GetAssetBundleName(std::string_view guid);
  static std::string GetAssetPath(std::string_view guid);
  // The path that the engine loads the scene by.
  static std::string GetScenePath(std::string_view guid);
  static SceneReference GetSceneReference(std::string_view assetPath);
  // "content/scenes/title.yaml" -> "scenes/title"
  static std::string AssetPathToScenePath(std::string_view assetPath);
};

}  // namespace KippoCore::Scenes
