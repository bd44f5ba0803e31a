/*
 * Converts one entry of the bundle map between JSON and its record, with the same five keys both
 * ways.
 */
#include "content/bundles/AssetBundleMetadata.h"

#include <stdexcept>

namespace KippoCore::AssetBundles {

using Engine::Json;

AssetBundleMetadata AssetBundleMetadata::FromJson(const Json& entry) {
  if (!entry.IsObject()) throw std::invalid_argument("An entry of the bundle map is no record.");
  // The values follow the order of the members. A text that is no hash gives an empty one and does
  // not throw.
  return {entry["name"].AsText(), AssetBundleHash::Parse(entry["hash"].AsText()),
          static_cast<uint32_t>(entry["crc"].AsInteger()), entry["path"].AsText(),
          static_cast<AssetBundleAdaptorType>(entry["adaptorType"].AsInteger())};
}

Json AssetBundleMetadata::ToJson() const {
  Json entry;
  entry.Set("name", Name);
  // An empty hash is written as 32 zeros, which Parse reads back as empty.
  entry.Set("hash", Hash.ToText());
  entry.Set("crc", Crc);
  entry.Set("path", Path);
  entry.Set("adaptorType", static_cast<int>(AdaptorType));
  return entry;
}

}  // namespace KippoCore::AssetBundles
