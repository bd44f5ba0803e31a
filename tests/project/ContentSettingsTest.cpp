/*
 * Checks that content settings act on the engine's global state and can be taken back. Time and
 * physics records are filled from JSON by MakeRecord and pushed, and the engine's own getters are
 * read to see the effect; the defaults must be captured before the first push, or there is nothing
 * to return to. The other tests cover ignored layer pairs, layer names, the held screen
 * orientation, a settings entry and the built-in aliases. Problems that the code reports are
 * gathered in the fixture's problems list.
 */
#include "engine/assets/AssetStore.h"
#include "engine/frame/Clock.h"
#include "project/settings/LayerMask.h"
#include "project/settings/PortraitAppHelper.h"
#include "project/settings/SkinnyAliases.h"
#include "project/settings/iOSSettingsPage.h"
#include "tests/content/ContentFixture.h"
#include "tests/engine/SetFields.h"

using namespace Engine;
using namespace KippoApp::Content;
using Engine::Testing::SetFields;

namespace {

struct ContentSettingsTest : ContentFixture {
  template <class T>
  T& MakeRecord(const std::string& fields) {
    T& record = AssetStore::Get().Create<T>();
    SetFields(record, Read(fields));
    return record;
  }
};

TEST_F(ContentSettingsTest, ActOnTheRunningEngineAndGoAgain) {
  // Values unlike the ones in the records below, set before the defaults are captured, so that the
  // pushes at the end can be told from no effect at all.
  Time::SetFixedStep(0.01f);
  Physics::GetRules2D().Gravity = {0, -5};
  Physics::GetRules3D().Layers.Set(4, 4, false);
  const PhysicsRules2D rules2D = Physics::GetRules2D();
  const PhysicsRules3D rules3D = Physics::GetRules3D();
  TimeManager::CreateDefaultTimeManager();
  Physics2DSettings::CreateDefaultPhysics2DSettings();
  DynamicsManager::CreateDefaultDynamicsManager();

  MakeRecord<TimeManager>(R"({"FixedTimestep": 0.25, "TimeScale": 0.5})").Push();
  MakeRecord<Physics2DSettings>(R"({"Gravity": [0, -3], "MinPenetrationForPenalty": 0.2})").Push();
  MakeRecord<DynamicsManager>(R"({"SolverIterationCount": 9})").Push();
  EXPECT_EQ(Time::GetFixedStep(), 0.25f);
  EXPECT_EQ(Time::GetTimeScale(), 0.5f);
  EXPECT_EQ(Physics::GetRules2D().Gravity, Vector2(0, -3));
  EXPECT_EQ(Physics::GetRules2D().ContactOffset, 0.2f);
  EXPECT_FALSE(Physics::GetRules2D().Layers.Contains(0, 0)) << "the record names no layers";
  EXPECT_EQ(Physics::GetRules3D().SolverIterations, 9);

  // A second call must not take the playset's settings for the defaults.
  TimeManager::CreateDefaultTimeManager();
  TimeManager::GetDefaultTimeManager()->Push();
  Physics2DSettings::GetDefaultPhysics2DSettings()->Push();
  DynamicsManager::GetDefaultDynamicsManager()->Push();
  EXPECT_EQ(Time::GetFixedStep(), 0.01f);
  // Nothing here set the scale before the defaults were captured, so it returns to the engine's 1.
  EXPECT_EQ(Time::GetTimeScale(), 1);
  EXPECT_EQ(Physics::GetRules2D(), rules2D);
  EXPECT_EQ(Physics::GetRules3D(), rules3D);
}

TEST_F(ContentSettingsTest, KeepEachPairOfLayersOnce) {
  auto& settings = MakeRecord<Physics2DSettings>("{}");
  EXPECT_TRUE(settings.GetIgnoreLayerCollision(5, 3));
  // Written as (5, 3) and read as (3, 5): the order of the two layers makes no difference.
  settings.IgnoreLayerCollision(5, 3, false);
  EXPECT_FALSE(settings.GetIgnoreLayerCollision(3, 5));
  EXPECT_TRUE(settings.GetIgnoreLayerCollision(3, 3));
  settings.IgnoreLayerCollision(3, 5, true);
  EXPECT_TRUE(settings.GetIgnoreLayerCollision(5, 3));
  // Layers run from 0 to 31, so 32 is the first that throws.
  EXPECT_THROW(settings.IgnoreLayerCollision(3, 32, false), std::out_of_range);

  // A row is a layer and the layers it collides with: 31 meets 0 and 4. A pair that is not listed
  // is ignored, even 31 with itself.
  SetFields(settings, Read(R"({"LayerCollisionMatrix": [[31, [0, 4]]]})"));
  EXPECT_FALSE(settings.GetIgnoreLayerCollision(4, 31));
  EXPECT_FALSE(settings.GetIgnoreLayerCollision(31, 0));
  EXPECT_TRUE(settings.GetIgnoreLayerCollision(31, 31));
}

TEST_F(ContentSettingsTest, NameLayersInTheirOwnWay) {
  namespace LayerMask = KippoApp::Content::LayerMask;
  std::vector<std::string> table = AssetStore::Get().Create<TagManager>().GetLayers();
  ASSERT_EQ(table.size(), 32u);
  table[9] = "Rides";
  EXPECT_EQ(LayerMask::NameToLayer(table, "Rides"), 9);
  EXPECT_EQ(LayerMask::NameToLayer(table, "Boats"), -1);
  // Rides gives bit 9 and UI bit 5, 512 + 32 = 544. Boats is unknown, adds no bit and reports no
  // problem.
  EXPECT_EQ(LayerMask::GetMask(table, {"Boats", "Rides", "UI"}).Value, 1u << 9 | 1u << 5);
  EXPECT_EQ(LayerMask::LayerToName(table, 9), "Rides");
  EXPECT_EQ(problems.size(), 0u);

  // The table now reaches past the 32 layers. Index 40 still gives its name but is reported; 41
  // and -1 lie outside the table and give an empty name.
  table.resize(41, "far");
  EXPECT_EQ(LayerMask::LayerToName(table, 40), "far");
  EXPECT_EQ(LayerMask::LayerToName(table, 41), "");
  EXPECT_EQ(LayerMask::LayerToName(table, -1), "");
  EXPECT_THAT(problems,
              testing::ElementsAre("Layer index is out of bounds: 40", "Layer index is out of bounds: 41",
                                   "Layer index is out of bounds: -1"));
}

TEST_F(ContentSettingsTest, HoldTheDeviceUprightForAWhile) {
  const AllowedRotations rotations{.LandscapeLeft = true, .LandscapeRight = false, .Portrait = true};
  Screen::SetAllowedRotations(rotations);
  PortraitAppHelper helper;
  helper.UndoScreenOrientation();
  EXPECT_EQ(Screen::GetAllowedRotations(), rotations) << "there was nothing to undo";
  helper.SetScreenOrientation();
  EXPECT_EQ(Screen::GetOrientation(), ScreenOrientation::Portrait);
  EXPECT_EQ(Screen::GetAllowedRotations(), (AllowedRotations{false, false, false, false}));
  helper.UndoScreenOrientation();
  EXPECT_EQ(Screen::GetOrientation(), ScreenOrientation::LandscapeLeft);
  EXPECT_EQ(Screen::GetAllowedRotations(), rotations);
  // An app of one playset is upright as a whole.
  helper.TransitionIntoPortraitApp();
  EXPECT_EQ(Screen::GetOrientation(), ScreenOrientation::LandscapeLeft);
}

TEST_F(ContentSettingsTest, DescribeTheSettingsPageOnce) {
  static int s_Calls;
  // The static outlives the test, so a repeated run must start from zero.
  s_Calls = 0;
  iOSToggleSwitchAttribute entry([] {
    ++s_Calls;
    return iOSSettingsGroupGeneral::GetiOSToggleSwitchConfig_ForParents();
  });
  EXPECT_EQ(entry.GetConfig().TitleLocalization.at("de"), "Für Eltern");
  EXPECT_TRUE(entry.GetConfig().DefaultValue);
  EXPECT_EQ(s_Calls, 1);
}

TEST_F(ContentSettingsTest, FindTheAliasesOnlyInAnAppThatWasBuiltWithThem) {
  // The miss must not be remembered, because the same call has to find the record once it is
  // added.
  EXPECT_EQ(SkinnyAliases::GetInstance(), nullptr);
  Add(*builtIn, "KippoApp.Content.SkinnyAliases", Guid('1'), "aliases.yaml", "SkinnyAliases",
      R"({"AllSkinnyAliases": [{"ContentName": "Park", "LinkPath": "links/park"}]})");
  ASSERT_TRUE(SkinnyAliases::GetInstance());
  EXPECT_EQ(SkinnyAliases::GetInstance()->GetAllSkinnyAliases().at(0).LinkPath, "links/park");
}

}  // namespace
