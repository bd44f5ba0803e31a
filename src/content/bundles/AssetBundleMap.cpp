/*
 * Loads the bundle map on first use and answers look-ups by bundle name from it. GetInstance
 * parses the text asset through FromJson, which checks the list and hands its entries to the
 * constructor, where double names are refused. The result is kept for the world as a constant.
 * CreateAdaptor builds on the look-ups: it picks the adaptor class by the bundle's type and
 * supplies what that class needs.
 */
#include "content/bundles/AssetBundleMap.h"

#include <filesystem>
#include <stdexcept>

#include "content/NameOf.h"
#include "content/bundles/adaptors/HostedAssetBundleAdaptor.h"
#include "content/bundles/adaptors/LowDiskSpaceAssetBundleAdaptor.h"
#include "content/bundles/adaptors/OnDemandResourcesAdaptor.h"
#include "content/bundles/adaptors/StreamingAssetsAdaptor.h"
#include "engine/assets/Resources.h"
#include "engine/assets/TextAsset.h"
#include "engine/core/Log.h"
#include "engine/core/PerWorld.h"
#include "engine/device/Folders.h"

using namespace Engine;

namespace KippoCore::AssetBundles {

const AssetBundleMap& AssetBundleMap::GetInstance() {
  static PerWorld<std::shared_ptr<const AssetBundleMap>> s_Instance;
  // An empty map is kept like a full one, so a failed load is not tried again in the same world.
  if (!*s_Instance) s_Instance = std::make_shared<const AssetBundleMap>(LoadFromResourcesOrDefault());
  return **s_Instance;
}

AssetBundleMap AssetBundleMap::LoadFromResourcesOrDefault() {
  // The resource is asked for without its extension: "AssetBundleMap.json" gives "AssetBundleMap".
  std::string name = std::filesystem::path(FileName).stem();
  if (TextAsset* text = Engine::Resources::Load<TextAsset>(name)) {
    try {
      // A missing list, an entry that is no record or a double name throws. After the error is
      // logged, control goes on to the empty map below.
      return FromJson(Json::Parse(text->GetText()));
    } catch (const std::exception&) {
      Log::Error(nullptr, "[AssetBundleMap] Could not parse file {0} from resources.", name);
    }
  }
  Log::Warning(nullptr, "[AssetBundleMap] Could not load map. Using default empty map.");
  return {};
}

AssetBundleMap::AssetBundleMap(const std::vector<AssetBundleMetadata>& assetBundles) {
  for (const AssetBundleMetadata& metadata : assetBundles)
    if (!m_AssetBundleNamesToMetadata.emplace(metadata.Name, metadata).second)
      throw std::invalid_argument("Two asset bundles are called \"" + metadata.Name + "\".");
}

AssetBundleMap AssetBundleMap::FromJson(const Json& json) {
  const Json& entries = json["assetBundles"];
  if (!entries.IsArray()) throw std::invalid_argument("The bundle map has no list \"assetBundles\".");
  std::vector<AssetBundleMetadata> assetBundles;
  for (const Json& entry : entries.Elements()) assetBundles.push_back(AssetBundleMetadata::FromJson(entry));
  return AssetBundleMap(assetBundles);
}

Json AssetBundleMap::ToJson() const {
  Json entries = Json::MakeArray();
  // The dictionary is ordered, so the entries come out sorted by name, whatever their order in the
  // file.
  for (const auto& [name, metadata] : m_AssetBundleNamesToMetadata) entries.Append(metadata.ToJson());
  Json json;
  json.Set("assetBundles", std::move(entries));
  return json;
}

const AssetBundleMetadata* AssetBundleMap::GetAssetBundleMetadata(std::string_view assetBundleName) const {
  auto found = m_AssetBundleNamesToMetadata.find(assetBundleName);
  // The pointer leads into the map and is good only as long as the map is.
  return found == m_AssetBundleNamesToMetadata.end() ? nullptr : &found->second;
}

AssetBundleHash AssetBundleMap::GetAssetBundleHash(std::string_view assetBundleName) const {
  const AssetBundleMetadata* metadata = GetAssetBundleMetadata(assetBundleName);
  return metadata ? metadata->Hash : AssetBundleHash();
}

AssetBundleAdaptorType AssetBundleMap::GetAdaptorType(std::string_view assetBundleName) const {
  if (const AssetBundleMetadata* metadata = GetAssetBundleMetadata(assetBundleName))
    return metadata->AdaptorType;
  Log::Warning(nullptr, "[AssetBundleMap] No information found for asset bundle {0}.", assetBundleName);
  return AssetBundleAdaptorType::Unknown;
}

std::shared_ptr<IAssetBundleAdaptor> AssetBundleMap::CreateAdaptor(
    const std::string& assetBundleName, bool downloadOnly, const GetAssetTagFunc& getAssetTagFunc) const {
  AssetBundleAdaptorType type = GetAdaptorType(assetBundleName);
  Log::Message(nullptr, "[KippoCore.AssetBundles] Creating an adaptor type [{0}] for asset bundle: {1}",
               NameOf(type), assetBundleName);
  switch (type) {
    case AssetBundleAdaptorType::StreamingAssets:
      return std::make_shared<StreamingAssetsAdaptor>(
          assetBundleName, StreamingAssetsAdaptorOptions{Folders::GetShipped()}, downloadOnly);
    case AssetBundleAdaptorType::OnDemandResources:
      return std::make_shared<LowDiskSpaceAssetBundleAdaptor>(
          std::make_shared<OnDemandResourcesAdaptor>(assetBundleName, downloadOnly, getAssetTagFunc));
    case AssetBundleAdaptorType::HostedAssetBundle:
      // The look-up cannot give null here: the type came from the bundle's own entry, and a bundle
      // without one has the type Unknown.
      return std::make_shared<LowDiskSpaceAssetBundleAdaptor>(
          std::make_shared<HostedAssetBundleAdaptor>(*GetAssetBundleMetadata(assetBundleName), downloadOnly));
    // Unknown ends here, and so does a number from the file that matches no case, as FromJson
    // casts it without a check.
    default:
      return nullptr;
  }
}

}  // namespace KippoCore::AssetBundles
