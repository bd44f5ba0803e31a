#pragma once

// Whether content comes from bundles or straight from the files that people edit. The app knows only bundles,
// whatever it is told.
namespace KippoCore::AssetBundles::AssetBundleOptions {

// A preference for authoring tools.
constexpr char UseAssetBundlesInEditorKey[] = "KippoCore.AssetBundles.UseAssetBundlesInEditor";

constexpr bool GetUseAssetBundlesInEditor() { return true; }
constexpr void SetUseAssetBundlesInEditor(bool) {}
constexpr bool GetUseAssetDatabaseInEditor() { return false; }
constexpr void SetUseAssetDatabaseInEditor(bool) {}

}  // namespace KippoCore::AssetBundles::AssetBundleOptions
