// Settings that only other builds of the app carry, so that no scene of this one shows a fault in them.

#include "app/DedicatedBuild.h"
#include "biz/StoreOptions.h"
#include "platform/AndroidProductInfo.h"
#include "platform/AppStoreProductInfos.h"
#include "platform/TeamCityBuildOptions.h"
#include "project/settings/ContentInfo.h"
#include "tests/support/SceneFixture.h"
#include "utils/storage/KeychainStoreUtil.h"

namespace KippoPlatform {
namespace {

using OtherBuildsTest = Engine::Testing::SceneFixture;

TEST_F(OtherBuildsTest, EachStoreHasTheCommonSettingsAndItsOwn) {
  Build(R"(
    Components:
      StandaloneProject.TeamCityBuildOptions: {AppCenterName: zimble-beta, ProvisioningProfileName: Beta}
    Children:
      - Name: Kindle
        Components:
          KippoPlatform.AmazonProductInfo: {Build: 7, MinSdkVersion: 22, UrlScheme: Zimble-HD}
          KippoBiz.KindleOptions:
      - Name: Phone
        Components:
          KippoPlatform.iOSProductInfo: {Build: 7, UrlScheme: Zimble, AppStoreId: "12"}
          KippoBiz.iOSOptions: {AppStoreId: "34"}
      - Name: Television
        Components:
          KippoPlatform.tvOSProductInfo: {Build: 7, AppStoreProvisioningProfile: Store})");
  // Asked for by the base type, so the component of each store must be found as a ProductInfo and
  // have read the common Build.
  for (const char* store : {"Kindle", "Phone", "Television"})
    EXPECT_EQ(Get<ProductInfo>(store).GetBuild(), 7) << store;
  // Written Zimble-HD in the scene and expected in lower case here, while the phone's scheme below
  // keeps its capital.
  EXPECT_EQ(Get<AndroidProductInfo>("Kindle").GetUrlScheme(), "zimble-hd");
  EXPECT_EQ(Get<iOSProductInfo>("Phone").UrlScheme, "Zimble");
  // The phone carries two ids, 12 in its product info and 34 in its options. They differ so that a
  // mix-up of the two would show.
  EXPECT_EQ(Get<KippoBiz::iOSOptions>("Phone").AppStoreId, "34");
  EXPECT_EQ(Get<tvOSProductInfo>("Television").AppStoreProvisioningProfile, "Store");
  EXPECT_EQ(Get<StandaloneProject::TeamCityBuildOptions>().GetProvisioningProfileName(), "Beta");
}

TEST_F(OtherBuildsTest, ADedicatedBuildListsItsPlaysets) {
  Build("Components: {KippoApp.DedicatedBuild: {ContentInfo: [Resources/Vimmel/ContentInfo.yaml]}}");
  // The setting holds a path, and following it as far as the main scene shows that it has become a
  // real object. Searching backwards from position 0 can match only at the very start, so a result
  // of 0 means that the scene's path begins with this folder.
  EXPECT_EQ(Get<KippoApp::DedicatedBuild>().GetContentInfo().at(0)->GetMainScene().GetScenePath().rfind(
                "scenes/vimmel/", 0),
            0u);
}

// A caller that believed the secret safe would drop its own copy.
TEST_F(OtherBuildsTest, WithoutAKeychainNothingIsReportedAsKept) {
  // AudioSessionUtil is only built here; nothing further is asked of it.
  Build("Components: [KippoUtils.KeychainStoreUtil, KippoAudio.AudioSessionUtil]");
  EXPECT_FALSE(KippoUtils::KeychainStoreUtil::SetStringInKeychain("key", "value", false));
  // The value that was just refused must not be found either, so that both answers agree.
  EXPECT_FALSE(KippoUtils::KeychainStoreUtil::GetStringFromKeychain("key", false));
}

}  // namespace
}  // namespace KippoPlatform
