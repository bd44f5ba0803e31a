#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "content/bundles/AssetBundleMetadata.h"
#include "content/bundles/adaptors/IAssetBundleAdaptor.h"

namespace KippoCore::AssetBundles {

// Knows for each bundle where it comes from, and makes the adaptor that fetches it. The content builder
// writes it, as a JSON text that is built into the app:
//
//   {"assetBundles": [{"name": "glimmet-scenes", "hash": "0123...", "crc": 4023233417, "path": "",
//   "adaptorType": 1}]}
class AssetBundleMap {
 public:
  static constexpr char FileName[] = "AssetBundleMap.json";
  using Dictionary = std::map<std::string, AssetBundleMetadata, std::less<>>;

  // The one that is built into the app, or an empty one when that is missing or broken.
  static const AssetBundleMap& GetInstance();

  AssetBundleMap() = default;
  // Both throw when two bundles have one name.
  explicit AssetBundleMap(const std::vector<AssetBundleMetadata>& assetBundles);
  static AssetBundleMap FromJson(const Engine::Json& json);
  Engine::Json ToJson() const;
  std::string ToJsonString(bool prettyPrint = false) const { return ToJson().ToText(prettyPrint); }

  const Dictionary& GetAssetBundleNamesToMetadata() const { return m_AssetBundleNamesToMetadata; }
  // Null, none and Unknown for a bundle that is not in the map; only the last is logged.
  const AssetBundleMetadata* GetAssetBundleMetadata(std::string_view assetBundleName) const;
  AssetBundleHash GetAssetBundleHash(std::string_view assetBundleName) const;
  AssetBundleAdaptorType GetAdaptorType(std::string_view assetBundleName) const;

  // Starts to fetch a bundle; with downloadOnly, it is not opened. Null when the map cannot tell how.
  std::shared_ptr<IAssetBundleAdaptor> CreateAdaptor(const std::string& assetBundleName, bool downloadOnly,
                                                     const GetAssetTagFunc& getAssetTagFunc = {}) const;

 private:
  static AssetBundleMap LoadFromResourcesOrDefault();

  Dictionary m_AssetBundleNamesToMetadata;
};

}  // namespace KippoCore::AssetBundles
