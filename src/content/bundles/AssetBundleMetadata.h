#pragma once

#include <cstdint>
#include <string>

#include "content/bundles/AssetBundleHash.h"
#include "content/bundles/adaptors/AssetBundleAdaptorType.h"
#include "engine/core/Json.h"
#include "engine/net/BundleCache.h"

namespace KippoCore::AssetBundles {

// What the bundle map knows of one bundle.
struct AssetBundleMetadata {
  // Throws when the entry is no record.
  static AssetBundleMetadata FromJson(const Engine::Json& entry);
  Engine::Json ToJson() const;
  std::string ToJsonString(bool prettyPrint = false) const { return ToJson().ToText(prettyPrint); }
  // What the engine's cache knows it by.
  Engine::BundleVersion GetVersion() const { return {Name, Hash.ToText(), Crc}; }

  std::string Name;
  AssetBundleHash Hash;
  // Of the file, checked when it is downloaded.
  uint32_t Crc = 0;
  // The bundle's folder on the bundle host.
  std::string Path;
  AssetBundleAdaptorType AdaptorType = AssetBundleAdaptorType::Unknown;
};

}  // namespace KippoCore::AssetBundles
