/*
 * Checks how the app finds the settings of the platform it runs on, and how variants, versions and
 * service options are validated. Settings pass from the active variant to a template and from
 * there to the typed object a caller asks for; missing ones give null or an unchanged name instead
 * of a failure. Bad names are reported through the log, which tests read and empty as they go.
 * Some tests replace the built-in assets or quit the world first, so that nothing can be loaded.
 */
#include <gmock/gmock.h>

#include "engine/assets/AssetLibrary.h"
#include "engine/assets/AssetStore.h"
#include "engine/frame/World.h"
#include "platform/AndroidProductInfo.h"
#include "platform/EventSystemProvider.h"
#include "platform/PlatformExtensions.h"
#include "platform/PlatformUtil.h"
#include "tests/RecordedLog.h"
#include "tests/engine/SetFields.h"

using namespace Engine;
using namespace KippoPlatform;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct PlatformTest : testing::Test {
  World world;
  Testing::RecordedLog log;

  // The variant learns its platform from this name alone.
  static PlatformVariant* MakeVariant(const std::string& name) {
    return &AssetStore::Get().Create<PlatformVariant>(name);
  }
};

TEST_F(PlatformTest, TheAppHasTheSettingsOfItsPlatform) {
  EXPECT_EQ(PlatformUtil::GetActivePlatformVariant()->GetPlatform(), PlatformUtil::GetActivePlatform());
  ProductInfo* product = PlatformUtil::GetSettings<ProductInfo>();
  // The tests run as the Google Play app, so the general type leads to that shop's object, while
  // the Amazon type below finds nothing.
  ASSERT_TRUE(Cast<GooglePlayProductInfo>(product));
  EXPECT_EQ(ProductInfo::CheckVersion(product->GetVersion()), product->GetVersion());
  product->SetBuild(120);
  // The build number was changed in memory only. If the settings were released here and loaded
  // again, the 120 would be lost.
  AssetStore::Get().ReleaseUnused();
  EXPECT_EQ(PlatformUtil::AppendVersion("scenes"), "scenes-120");
  EXPECT_EQ(PlatformUtil::GetSettings<AmazonProductInfo>(), nullptr);
  EXPECT_THAT(log.Take(), IsEmpty());
}

TEST_F(PlatformTest, WithoutSettingsThereAreNone) {
  // Replaces the built-in assets with an empty archive, so there is no variant to find.
  AssetLibrary::Get().SetBuiltIn(std::make_shared<AssetArchive>());
  EXPECT_EQ(PlatformUtil::GetActivePlatformVariant(), nullptr);
  EXPECT_EQ(PlatformUtil::AppendVersion("scenes"), "scenes");
  EXPECT_FALSE(EngineServicesOptions::Validate());
}

TEST_F(PlatformTest, SettingsAreNotLoadedAfterTheAppHasQuit) {
  // Asking for the instance would otherwise load it, which must not happen while the app shuts
  // down.
  world.Quit();
  EXPECT_EQ(PlatformSettingsMultiplexer::GetInstance(), nullptr);
}

TEST_F(PlatformTest, ATemplateBelongsToOneEnvironmentAndOneVariant) {
  PlatformSettingsMultiplexer& multiplexer = *PlatformSettingsMultiplexer::GetInstance();
  PlatformSettingsTemplate* own = multiplexer.GetTemplate();
  auto* other = &SceneObject::Create("Other").AddComponent<PlatformSettingsTemplate>();
  // The name alone does not make it the active one.
  PlatformVariant* variant = MakeVariant(PlatformUtil::GetActivePlatformVariant()->GetFullName());
  EXPECT_EQ(multiplexer.GetTemplate(Environment::Production, variant), nullptr);
  // The second pass replaces the first template under the same key instead of adding to it.
  for (PlatformSettingsTemplate* settings : {own, other}) {
    multiplexer.SetTemplate(Environment::Production, variant, settings);
    EXPECT_EQ(multiplexer.GetTemplate(Environment::Production, variant), settings);
  }
  // The new variant shares the active one's name, yet the active entry is untouched: the object is
  // the key, not its name.
  EXPECT_EQ(multiplexer.GetTemplate(), own);
  // -1 and 3 lie outside the environments, and the last key has no variant. Such entries are
  // dropped silently. The first pair spells out its type so that the others can be plain braces.
  for (auto [environment, key] : {std::pair{-1, variant}, {3, variant}, {0, nullptr}}) {
    multiplexer.SetTemplate(static_cast<Environment>(environment), key, other);
    EXPECT_EQ(multiplexer.GetTemplate(static_cast<Environment>(environment), key), nullptr);
  }
}

TEST_F(PlatformTest, AVariantsNameSaysWhatItIs) {
  struct Case {
    std::string Name;
    Platform Is;
    std::string ShortName;
    bool IsDefault;
    std::string Error;
  };
  // The part before the first hyphen must match a platform exactly, including capitals, and the
  // second part is the short name; a third, like the 2, is ignored. An unknown platform does not
  // spoil the short name, so "googleplay-Default" still counts as a default.
  for (const Case& c :
       std::vector<Case>{{"GooglePlay-Default", Platform::GooglePlay, "Default", true, ""},
                         {"KindleFireTV-Demo-2", Platform::KindleFireTV, "Demo", false, ""},
                         {"GooglePlay", Platform::Unknown, "", false, " does not have a hyphenated name!"},
                         {"googleplay-Default", Platform::Unknown, "Default", true,
                          " does not start with the name of a valid platform!"}}) {
    SCOPED_TRACE(c.Name);
    const PlatformVariant& variant = *MakeVariant(c.Name);
    EXPECT_EQ(variant.GetPlatform(), c.Is);
    EXPECT_EQ(variant.GetShortName(), c.ShortName);
    EXPECT_EQ(variant.IsDefault(), c.IsDefault);
    // Read only after all three questions, so one message in the log means that the error is not
    // repeated for each of them.
    if (c.Error.empty())
      EXPECT_THAT(log.Take(), IsEmpty());
    else
      EXPECT_THAT(log.Take(), ElementsAre("Platform variant " + c.Name + c.Error));
  }
}

TEST_F(PlatformTest, EveryPlatformHasItsNumberAndItsSpellings) {
  std::vector<Platform> platforms = PlatformUtil::GetAllPlatforms();
  ASSERT_EQ(platforms.size(), 18u);
  for (size_t i = 0; i < platforms.size(); ++i) {
    // The list has to follow the numbers without a gap, so a platform added in the middle would
    // shift those after it.
    EXPECT_EQ(PlatformUtil::PlatformToInt(platforms[i]), static_cast<int>(i));
    EXPECT_EQ(PlatformExtensions::ToDefineSymbol(platforms[i]).empty(),
              platforms[i] == Platform::Unknown || platforms[i] == Platform::WindowsPhone);
  }
  EXPECT_EQ(PlatformExtensions::ToKippoUniqueString(Platform::GooglePlay), "kippoGooglePlay");
}

TEST_F(PlatformTest, AVersionHasTwoNumbers) {
  // The parts are read as numbers, which turns 02 into 2; a third and a fourth are accepted but
  // dropped.
  for (auto [input, version] : {std::pair{"2.5.1", "2.5"}, {"10.02", "10.2"}, {"2.5.1.7", "2.5"}})
    EXPECT_EQ(ProductInfo::CheckVersion(input), version);
  // One bad part spoils the whole version, even one that would be dropped, like the x in "2.5.x".
  // Five parts are too many, and 99999999999 does not fit into an int.
  for (const char* input : {"", "x", "3", "2.", "2.5.x", "2.-5", "2.5.1.7.0", "99999999999.1"})
    EXPECT_EQ(ProductInfo::CheckVersion(input), "1.0") << input;
}

TEST_F(PlatformTest, TheServicesNeedAnIdAndAName) {
  auto& options = AssetStore::Get().Create<EngineServicesOptions>();
  std::string error;
  // Each pass checks before it fills in a field: first both are missing, then only the name. The
  // id alone is therefore not enough.
  for (const char* field : {"ProjectId", "ProjectName"}) {
    EXPECT_FALSE(options.IsValid(error));
    EXPECT_EQ(error, "cannot be null or empty");
    Testing::SetFields(options, Json::Members{{field, "zimble"}});
  }
  EXPECT_TRUE(options.IsValid(error));
  EXPECT_EQ(error, "");
}

TEST_F(PlatformTest, TheProvidedEventSystemIsThatOfTheCanvases) {
  EventSystem& system = KippoCore::EventSystems::EventSystemProvider::GetEventSystem();
  // The provider must not make a second system, or input would go to one that the canvases do not
  // use.
  EXPECT_EQ(&system, &EventSystem::Get());
  EXPECT_EQ(&system, &KippoCore::EventSystems::EventSystemProvider::GetEventSystem());
  EXPECT_TRUE(system.GetSceneObject().IsKeptAcrossScenes());
}

}  // namespace
