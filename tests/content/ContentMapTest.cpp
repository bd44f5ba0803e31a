/*
 * Checks the scene, resource and submodule maps against small made-up entries, and the references
 * by which components name scenes and assets. AddMaps stores the three maps as built-in assets,
 * and the static functions then look up entries by identifier, path or class. A map has to be
 * there before it is asked, because a missing one throws. The last two tests read JSON records
 * into a Door, first without any maps and then with identifiers checked against them.
 */
#include <stdexcept>

#include "content/SubmoduleInfo.h"
#include "content/resources/ResourceMap.h"
#include "content/scenes/SceneMap.h"
#include "content/submodules/SubmoduleMap.h"
#include "engine/assets/ContentReader.h"
#include "engine/scene/Transform.h"
#include "tests/content/ContentFixture.h"

using namespace Engine;
using KippoCore::Resources::ResourceMap;
using KippoCore::Resources::ResourceReference;
using KippoCore::Scenes::SceneMap;
using KippoCore::Scenes::SceneReference;
using KippoCore::Submodules::SubmoduleMap;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// A sample component with both kinds of reference. Declare gives the names under which the reader
// finds the fields in a record.
class Door : public Component {
 public:
  static void Declare(ClassBuilder& c) {
    c.Field("Next", &Door::Next);
    c.Field("Pictures", &Door::Pictures);
  }
  SceneReference Next;
  std::vector<AssetHandle<ResourceReference>> Pictures;
};

struct ContentMapTest : ContentFixture {
  // Not part of the constructor, because some tests need a map to be missing or to have other
  // entries.
  void AddMaps() {
    Add(*builtIn, "KippoCore.Scenes.SceneMap", Guid('1'), "scenes", "SceneMap", R"({"Values": [
      {"AssetPath": "content/scenes/title.yaml", "Guid": "a", "AssetBundleName": ""},
      {"AssetPath": "content/scenes/park/gate.yaml", "Guid": "b", "AssetBundleName": "park-scenes"}]})");
    Add(*builtIn, "KippoCore.Resources.ResourceMap", Guid('2'), "resources", "ResourceMap", R"({"Values": [
      {"AssetPath": "content/pictures/sun.svg", "Guid": "c", "AssetBundleName": "", "ResourcePath": "pictures/sun"},
      {"AssetPath": "content/pictures/park/hat.svg", "Guid": "d", "AssetBundleName": "park"}]})");
    // The first type is a class that is no module mark, the second is a real mark, and the third
    // names no class at all.
    Add(*builtIn, "KippoCore.Submodules.SubmoduleMap", Guid('3'), "modules", "SubmoduleMap", R"({"Elements": [
      {"SubmoduleName": "Nowhere", "SubmodulePath": "", "SubmoduleType": "Engine.Transform"},
      {"SubmoduleName": "Core", "SubmodulePath": "content/core", "SubmoduleType": "KippoCore.SubmoduleInfo"},
      {"SubmoduleName": "Lost", "SubmodulePath": "content", "SubmoduleType": "Lost.SubmoduleInfo"}]})");
  }
};

TEST_F(ContentMapTest, ScenesAreFoundByIdentifierAndByPath) {
  AddMaps();
  SceneReference gate = SceneMap::GetSceneReference("content/scenes/park/gate.yaml");
  EXPECT_EQ(gate, SceneReference("b"));
  EXPECT_EQ(gate.GetAssetBundleName(), "park-scenes");
  // The path is derived from the asset path: "content/" and ".yaml" are cut off.
  EXPECT_EQ(gate.GetScenePath(), "scenes/park/gate");
  EXPECT_TRUE(SceneMap::Contains("a"));
  // Takes an asset path as well as an identifier.
  EXPECT_EQ(SceneMap::GetInstance().ValueForGuid("content/scenes/title.yaml").Guid, "a");

  // An unknown path gives an empty reference and no exception, as long as the map itself exists.
  SceneReference unknown = SceneMap::GetSceneReference("content/scenes/lost.yaml");
  EXPECT_EQ(unknown, SceneReference());
  EXPECT_EQ(unknown.GetScenePath(), "");
  EXPECT_FALSE(SceneMap::Contains(""));
}

TEST_F(ContentMapTest, ScenePathsLeaveOutTheTopFolderAndTheExtension) {
  // The cut is made after the first slash and before the last dot, so
  // "content/scenes/v1.2/gate.yaml" keeps the dot in its folder name. A path without a folder
  // gives an empty text.
  for (auto [asset, scene] : {std::pair("Assets/Main.x", "Main"),
                              {"Assets/Scenes/Hub/Main.x", "Scenes/Hub/Main"},
                              {"content/scenes/v1.2/gate.yaml", "scenes/v1.2/gate"},
                              {"Main.x", ""},
                              {"", ""}})
    EXPECT_EQ(SceneMap::AssetPathToScenePath(asset), scene) << asset;
}

TEST_F(ContentMapTest, ResourcesKnowWhereTheyAre) {
  AddMaps();
  AssetHandle<ResourceReference> sun = ResourceMap::GetResourceReference("content/pictures/sun.svg");
  EXPECT_EQ(sun->GetGuid(), "c");
  EXPECT_EQ(sun->GetResourcePath(), "pictures/sun");
  EXPECT_EQ(ResourceMap::GetAssetBundleName("d"), "park");
  EXPECT_EQ(ResourceMap::GetAssetPath("d"), "content/pictures/park/hat.svg");
  // The handle is not null even for an unknown path; it holds a reference with an empty
  // identifier.
  EXPECT_EQ(ResourceMap::GetResourceReference("lost")->GetGuid(), "");

  EXPECT_TRUE(ResourceMap::IsCustomResourcePath("content/_Resources_/a.svg"));
  EXPECT_TRUE(ResourceMap::IsResourcePath("content/Resources/a.svg"));
  // The folder name has to match as a whole, so "_Resources_a" does not count.
  EXPECT_FALSE(ResourceMap::IsCustomResourcePath("content/_Resources_a/b.svg"));
  EXPECT_FALSE(ResourceMap::IsResourcePath(""));
}

TEST_F(ContentMapTest, ModulesAreKnownByTheClassOfTheirMark) {
  AddMaps();
  const ClassInfo& core = ClassInfo::Of<KippoCore::SubmoduleInfo>();
  // The mark holds no name of its own here; it finds its entry through its class.
  auto mark = Make<KippoCore::SubmoduleInfo>();
  EXPECT_EQ(mark->GetSubmoduleName(), "Core");
  EXPECT_EQ(mark->GetSubmodulePath(), "content/core");
  // Module paths start beside the shipped folder, not inside it: with /x/app shipped, this would
  // be /x/content/core.
  EXPECT_EQ(SubmoduleMap::GetAbsoluteSubmodulePath(core), (folder.parent_path() / "content/core").string());
  EXPECT_FALSE(SubmoduleMap::Contains<SceneMap>());
  EXPECT_EQ(SubmoduleMap::GetSubmodulePath<SceneMap>(), "");
  // Keeps the order of the entries, with a null for the class that does not exist, so positions
  // still match the map.
  EXPECT_THAT(SubmoduleMap::GetSubmoduleTypes(), ElementsAre(&ClassInfo::Of<Transform>(), &core, nullptr));

  // A folder whose name only begins like the module's is not part of it.
  EXPECT_EQ(SubmoduleMap::GetSubmoduleType("content/core/a.yaml"), &core);
  // The entry Lost covers the folder content and so this path too, but its class is unknown, which
  // also gives null. The path checked before lies in both folders and has to lead to Core.
  EXPECT_EQ(SubmoduleMap::GetSubmoduleType("content/corewall/a.yaml"), nullptr);
  EXPECT_EQ(SubmoduleMap::GetSubmoduleType("other/a.yaml"), nullptr);
}

TEST_F(ContentMapTest, AMissingMapAndARepeatedNameAreReported) {
  EXPECT_THROW(SceneMap::GetScenePath("a"), std::logic_error);
  EXPECT_THROW(ResourceMap::GetAssetPath("a"), std::logic_error);
  EXPECT_THROW(SubmoduleMap::GetSubmoduleTypes(), std::logic_error);
  // Added after the failed request above and still found, so a failed lookup must not be
  // remembered.
  Add(*builtIn, "KippoCore.Scenes.SceneMap", Guid('1'), "scenes", "SceneMap",
      R"({"Values": [{"AssetPath": "one", "Guid": "a"}, {"AssetPath": "two", "Guid": "a"}]})");
  // Of two entries with the same identifier the first one counts, and the second is reported.
  EXPECT_EQ(SceneMap::GetAssetPath("a"), "one");
  EXPECT_THAT(problems, ElementsAre("[SceneMap] Two entries are called \"a\"."));
}

TEST_F(ContentMapTest, SceneFilesNameScenesAndAssets) {
  // No maps are added in this test: without checking, any well-formed identifier is accepted.
  Json record =
      Read(R"({"Fields": {"Next": ")" + Guid('a') + R"(", "Pictures": [")" + Guid('b') + R"(", null]}})");
  Door& door = SceneObject::Create("Door").AddComponent<Door>();
  ContentReader reader(record);
  reader.Read(door, record);
  EXPECT_THAT(reader.GetProblems(), IsEmpty());
  EXPECT_EQ(door.Next.GetGuid(), Guid('a'));
  ASSERT_EQ(door.Pictures.size(), 2u);
  EXPECT_EQ(door.Pictures[0]->GetGuid(), Guid('b'));
  // A null in the list keeps its place as an empty handle, so the size stays 2.
  EXPECT_FALSE(door.Pictures[1]);
  // The clone shares the reference object instead of getting its own.
  EXPECT_EQ(Clone(door).Pictures[0], door.Pictures[0]);

  // Neither a path nor a number is an identifier. Each is reported and reading goes on after the
  // first, hence two problems. Next loses the value it had from the first record instead of
  // keeping it.
  Json broken = Read(R"({"Fields": {"Next": "scenes/titel", "Pictures": [7]}})");
  ContentReader other(broken);
  other.Read(door, broken);
  EXPECT_EQ(other.GetProblems().size(), 2u);
  EXPECT_EQ(door.Next, SceneReference());
}

TEST_F(ContentMapTest, TheBuilderRefusesWhatIsNotInTheMapOfItsKind) {
  Add(*builtIn, "KippoCore.Scenes.SceneMap", Guid('1'), "scenes", "SceneMap",
      R"({"Values": [{"Guid": ")" + Guid('a') + R"("}]})");
  Add(*builtIn, "KippoCore.Resources.ResourceMap", Guid('2'), "resources", "ResourceMap",
      R"({"Values": [{"Guid": ")" + Guid('b') + R"("}]})");
  AssetLibrary::Uses uses;
  // From here on the reader compares identifiers with the maps, which were added above.
  AssetLibrary::Get().StartChecking(uses);
  auto check = [](char scene, char picture) {
    Json record =
        Read(R"({"Fields": {"Next": ")" + Guid(scene) + R"(", "Pictures": [")" + Guid(picture) + R"("]}})");
    ContentReader reader(record);
    // Each call reads into a new Door, so nothing is left over from the call before.
    reader.Read(SceneObject::Create("Door").AddComponent<Door>(), record);
    return reader.GetProblems();
  };
  EXPECT_THAT(check('a', 'b'), IsEmpty());
  // Both identifiers exist, but each in the map of the other kind, so both are refused.
  EXPECT_THAT(check('b', 'a'),
              ElementsAre(testing::HasSubstr("there is no scene"), testing::HasSubstr("there is no asset")));
}

}  // namespace
