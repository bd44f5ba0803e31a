/*
 * Feeds the bundle map JSON through a built-in text asset, then compares its answers and the
 * logged problems. The map is loaded at the first GetInstance call and kept, so a test has to add
 * its text before that. A bad text does not throw: it leaves an empty map and messages in
 * problems.
 */
#include "content/bundles/AssetBundleMap.h"

#include "tests/content/ContentFixture.h"

using namespace KippoCore::AssetBundles;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

constexpr char Missing[] = "[AssetBundleMap] Could not load map. Using default empty map.";

struct AssetBundleMapTest : ContentFixture {};

TEST_F(AssetBundleMapTest, ReadsAndWritesTheFile) {
  // Has no blanks and keeps the map's own order of keys, because ToJsonString is compared with it
  // character by character.
  std::string text = R"({"assetBundles":[{"name":"park","hash":"00112233445566778899aabbccddeeff",)"
                     R"("crc":4023233417,"path":"v1","adaptorType":3}]})";
  AddText("AssetBundleMap", text);
  const AssetBundleMap& map = AssetBundleMap::GetInstance();
  EXPECT_EQ(map.ToJsonString(), text);
  EXPECT_EQ(map.GetAdaptorType("park"), AssetBundleAdaptorType::HostedAssetBundle);
  EXPECT_EQ(map.GetAssetBundleMetadata("park")->Crc, 4023233417u);
  // The first sixteen hex digits make the first number, the last sixteen the second.
  EXPECT_EQ(map.GetAssetBundleHash("park"), (AssetBundleHash{0x0011223344556677, 0x8899aabbccddeeff}));
  EXPECT_THAT(problems, IsEmpty());
}

TEST_F(AssetBundleMapTest, TextsThatAreNoHashGiveNone) {
  for (const char* text :
       {"", "00000000000000000000000000000000", "0011223344556677", "x0112233445566778899aabbccddeeff"})
    EXPECT_FALSE(AssetBundleHash::Parse(text)) << text;
}

TEST_F(AssetBundleMapTest, WithoutTheFileNoBundleIsKnown) {
  EXPECT_EQ(AssetBundleMap::GetInstance().CreateAdaptor("park", false), nullptr);
  EXPECT_FALSE(AssetBundleMap::GetInstance().GetAssetBundleHash("park"));
  // GetInstance ran twice, but the missing file is reported once. Asking for an unknown hash adds
  // no message; CreateAdaptor does.
  EXPECT_THAT(problems, ElementsAre(Missing, "[AssetBundleMap] No information found for asset bundle park."));
}

struct BrokenBundleMapTest : ContentFixture, testing::WithParamInterface<const char*> {};

TEST_P(BrokenBundleMapTest, GivesAnEmptyMap) {
  AddText("AssetBundleMap", GetParam());
  EXPECT_THAT(AssetBundleMap::GetInstance().GetAssetBundleNamesToMetadata(), IsEmpty());
  EXPECT_THAT(problems,
              ElementsAre("[AssetBundleMap] Could not parse file AssetBundleMap from resources.", Missing));
}

// The last text is well-formed but repeats a name, which voids the whole map instead of keeping
// the first entry.
INSTANTIATE_TEST_SUITE_P(Texts, BrokenBundleMapTest,
                         testing::Values("", "{\"assetBundles\": [", "{}", "{\"assetBundles\": [7]}",
                                         R"({"assetBundles": [{"name": "park"}, {"name": "park"}]})"));

}  // namespace
