#pragma once

#include <string>
#include <string_view>

#include "content/IdentifierMap.h"
#include "content/resources/ResourceReference.h"

namespace KippoCore::Resources {

// The folders whose assets are built into the app.
namespace ResourceFolderName {
constexpr char Custom[] = "_Resources_";
constexpr char Engine[] = "Resources";
}  // namespace ResourceFolderName

struct ResourceMapValue {
  static void Declare(Engine::ClassBuilder& c);

  std::string AssetPath;
  std::string Guid;
  // Empty for an asset that is built into the app.
  std::string AssetBundleName;
  // Empty for an asset of a bundle.
  std::string ResourcePath;
};

// Knows for each asset where it is. The content builder writes it.
class ResourceMap final : public IdentifierMap<ResourceMapValue> {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // Throws when the app was built without it, and so do all look-ups.
  static ResourceMap& GetInstance();

  // These are empty for an asset that is not in the map.
  static bool Contains(std::string_view guid);
  static std::string GetAssetBundleName(std::string_view guid);
  static std::string GetAssetPath(std::string_view guid);
  static std::string GetResourcePath(std::string_view guid);
  // A new reference, never null.
  static Engine::AssetHandle<ResourceReference> GetResourceReference(std::string_view assetPath);

  // Whether a path leads through one of the folders of built-in assets.
  static bool IsResourcePath(std::string_view path);
  static bool IsCustomResourcePath(std::string_view path);
  static bool IsEngineResourcePath(std::string_view path);
};

}  // namespace KippoCore::Resources
