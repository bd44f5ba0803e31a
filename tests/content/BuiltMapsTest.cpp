// The maps that the content builder wrote for the app's own content lead to what they name.
#include <gmock/gmock.h>

#include "content/bundles/AssetBundleLoader.h"
#include "content/resources/ResourceMap.h"
#include "content/resources/ResourceReferenceLoader.h"
#include "content/scenes/SceneMap.h"
#include "content/submodules/SubmoduleInfo.h"
#include "content/submodules/SubmoduleMap.h"
#include "engine/assets/AssetLibrary.h"
#include "engine/frame/World.h"

using namespace Engine;
using namespace KippoCore::Resources;
using KippoCore::AssetBundles::AssetBundleLoader;
using KippoCore::Scenes::SceneMap;
using KippoCore::Submodules::SubmoduleMap;

namespace {

struct BuiltMapsTest : testing::Test {
  World world;

  BuiltMapsTest() { AssetLibrary::Get().AddDeveloperContent(); }
  // Gives up after 1000 frames, which is 20 seconds of world time, without failing the test. The
  // checks after each call have to notice an unfinished request.
  void Finish(Awaitable& request) {
    for (int frame = 0; frame < 1000 && !request.IsDone(); ++frame) world.RunFrame(0.02);
  }
};

TEST_F(BuiltMapsTest, EveryAssetIsLoadedByItsIdentifier) {
  std::vector<ResourceMapValue> values = ResourceMap::GetInstance().GetValues();
  // All requests start before the first wait, so the frames run for one also move the others on.
  std::vector<ResourceReferenceLoader::Request> requests;
  for (const ResourceMapValue& value : values)
    requests.push_back(
        ResourceReferenceLoader::LoadAsync<Asset>(ResourceReference::Create(value.Guid).Get()));
  // Without this an empty map would pass, as the loop would check nothing.
  ASSERT_FALSE(values.empty());
  for (size_t i = 0; i < values.size(); ++i) {
    Finish(*requests[i]);
    const Asset* asset = Cast<Asset>(requests[i]->GetAsset());
    // A failed load puts its error text in place of the identifier, so the mismatch prints the
    // reason.
    EXPECT_EQ(asset ? asset->GetIdentifier() : requests[i]->GetError(), values[i].Guid)
        << values[i].AssetPath;
  }
}

TEST_F(BuiltMapsTest, EverySceneIsWhereItsMapSays) {
  auto values = SceneMap::GetInstance().GetValues();
  ASSERT_FALSE(values.empty());
  for (const auto& value : values) {
    std::string path = SceneMap::GetScenePath(value.Guid);
    // An empty bundle name means that the scene lies in the built-in archive.
    if (value.AssetBundleName.empty()) {
      EXPECT_TRUE(AssetLibrary::Get().GetBuiltIn()->FindScene(path)) << path;
    } else {
      // Held until the block ends, because the bundle may be closed once its last request is gone.
      auto request = AssetBundleLoader::LoadAsync(value.AssetBundleName);
      Finish(*request);
      EXPECT_TRUE(request->GetAssetBundle() && request->GetAssetBundle()->Contains(path)) << path;
    }
  }
}

// Goes in a circle: the map names a class, an object of that class is made, and that object has to
// report the same name and path as the entry it came from.
TEST_F(BuiltMapsTest, EveryModulesMarkKnowsItsModule) {
  for (const auto& element : SubmoduleMap::GetInstance().GetElements()) {
    const ClassInfo* type = ClassInfo::Find(element.SubmoduleType);
    // Stops the test here, since the next line needs the class.
    ASSERT_TRUE(type) << element.SubmoduleType;
    const std::unique_ptr<Object> made = type->Create();
    const auto* mark = Cast<KippoCore::Submodules::SubmoduleInfo>(made.get());
    ASSERT_TRUE(mark) << element.SubmoduleType;
    EXPECT_EQ(mark->GetSubmoduleName(), element.SubmoduleName);
    EXPECT_EQ(mark->GetSubmodulePath(), element.SubmodulePath);
  }
}

}  // namespace
