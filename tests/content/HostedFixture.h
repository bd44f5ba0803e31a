#pragma once

#include <map>

#include "content/bundles/AssetBundleMap.h"
#include "engine/device/Files.h"
#include "engine/device/Network.h"
#include "tests/content/ContentFixture.h"
#include "tools/bundlehost/BundleHost.h"

// The bundles "park", "park-scenes", "town" and "town-scenes" lie on a host of the test's own, in its folder
// "v1". The cache is empty. The map also knows "shipped" and "on-demand".
struct HostedFixture : ContentFixture {
  using Metadata = KippoCore::AssetBundles::AssetBundleMetadata;
  using AdaptorType = KippoCore::AssetBundles::AssetBundleAdaptorType;

  static constexpr char LookUp[] = "/config/hab?appVersion=&locale=&platform=&bundleId=";

  BundleHost host{folder / "host"};
  std::map<std::string, Metadata> bundles;

  HostedFixture() {
    Engine::Folders::SetPersistent(folder / "data");
    Engine::Network::SetReachability(Engine::NetworkReachability::Wifi);
    std::vector<Metadata> map = {{"shipped", {}, 0, "", AdaptorType::StreamingAssets},
                                 {"on-demand", {}, 0, "", AdaptorType::OnDemandResources}};
    for (const char* name : {"park", "park-scenes", "town", "town-scenes"})
      map.push_back(bundles[name] = Publish(name, "v1"));
    AddText("AssetBundleMap", KippoCore::AssetBundles::AssetBundleMap(map).ToJsonString());
  }
  // While their folder is still there.
  ~HostedFixture() override { Engine::Preferences::Save(); }

  // Puts a bundle on the host, whose one asset is "note.txt".
  Metadata Publish(const std::string& name, const std::string& path) {
    Engine::AssetArchive archive;
    archive.AddFile("note", path + "/" + name);
    archive.AddAsset({name, "note.txt", "note", "Engine.TextAsset", {}, "note", {}, {}});
    std::filesystem::path file = folder / "host" / path / name;
    std::filesystem::create_directories(file.parent_path());
    EXPECT_EQ(archive.Save(file), "");
    return {name, KippoCore::AssetBundles::AssetBundleHash::Parse(archive.GetHash()),
            Engine::AssetArchive::GetChecksum(*Engine::Files::Read(file)), path,
            AdaptorType::HostedAssetBundle};
  }

  void AddPrefs(const std::string& defaultHost, const std::string& hostProviderUrl) {
    Add(*builtIn, "KippoCore.AssetBundles.HostedAssetBundlePrefs_Generated", Guid('f'), "prefs",
        "HostedAssetBundlePrefs_Generated",
        R"({"DefaultHost": ")" + defaultHost + R"(", "HostProviderUrl": ")" + hostProviderUrl + R"("})");
  }
};
