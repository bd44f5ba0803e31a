#pragma once

#include <cstdint>

#include "engine/core/Fields.h"

namespace KippoCore::AssetBundles {

// Where a bundle comes from. The numbers stand in the bundle map's file.
enum class AssetBundleAdaptorType : int32_t {
  Unknown = 0,
  // Ships with the app.
  StreamingAssets = 1,
  // Fetched by the app store's service.
  OnDemandResources = 2,
  // Downloaded from the bundle host.
  HostedAssetBundle = 3,
};

constexpr bool IsLocal(AssetBundleAdaptorType type) {
  return type == AssetBundleAdaptorType::StreamingAssets;
}
constexpr bool IsRemote(AssetBundleAdaptorType type) {
  return type == AssetBundleAdaptorType::OnDemandResources ||
         type == AssetBundleAdaptorType::HostedAssetBundle;
}

}  // namespace KippoCore::AssetBundles

template <>
struct Engine::EnumNames<KippoCore::AssetBundles::AssetBundleAdaptorType> {
  using Type = KippoCore::AssetBundles::AssetBundleAdaptorType;
  static constexpr std::pair<std::string_view, Type> Values[] = {
      {"Unknown", Type::Unknown},
      {"StreamingAssets", Type::StreamingAssets},
      {"OnDemandResources", Type::OnDemandResources},
      {"HostedAssetBundle", Type::HostedAssetBundle}};
};
