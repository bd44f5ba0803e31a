/*
 * Checks what the native layer learns from the machine: which apps are installed, from which store
 * the app came and how much memory there is. It also posts a form to the test host and prepares
 * the promo page ahead of its use. Installed apps are found through desktop entries, so the test
 * lays out its own folder of them and points the environment there.
 */
#include "biz/native/Native.h"

#include "biz/title/Parents.h"
#include "biz/title/Promo.h"
#include "biz/title/Service.h"
#include "engine/device/Device.h"
#include "tests/biz/BizFixture.h"

using namespace Engine;
using namespace KippoBiz;
using testing::ElementsAre;

namespace {

using NativeTest = BizFixture;

TEST_F(NativeTest, KnowsTheAppsByTheirDesktopEntries) {
  Start("scenes/title");
  // The first folder does not exist, and the search has to go on to the next. The variable holds
  // for the whole process and is therefore unset at the end.
  setenv("XDG_DATA_DIRS", ("/none:" + ownFiles.GetPath().string()).c_str(), 1);
  std::filesystem::create_directory(ownFiles.GetPath() / "applications");
  for (const char* file : {"com.kippokippo.frog.desktop", "com.kippokippo.toad.txt", "org.example.desktop"})
    Files::Replace(ownFiles.GetPath() / "applications" / file, "");
  // The zimble app is listed although no entry is made for it here, and the file that ends in
  // ".txt" does not count as an app.
  const std::pair<const char*, std::vector<std::string>> cases[] = {
      {"com.kippokippo.", {"com.kippokippo.frog", "com.kippokippo.zimble"}},
      {"org.", {"org.example"}},
      {"net.", {}}};
  for (const auto& [prefix, apps] : cases)
    EXPECT_EQ(Native::GetInstalledAppsWithPackageNamePrefix(prefix), apps);
  std::vector<App> asked(3);
  asked[0].BundleId = "com.kippokippo.frog";
  asked[1].BundleId = "com.kippokippo.toad";
  // Claims to be installed without a desktop entry, so the check has to set it back to false.
  asked[1].Installed = true;
  // As a path this would lead to an entry that exists, but an ID must not be followed out of its
  // folder.
  asked[2].BundleId = "../applications/com.kippokippo.frog";
  const std::vector<App> apps = Native::CheckAppsAvailability(asked);
  for (size_t i = 0; i < 3; ++i) EXPECT_EQ(apps[i].Installed, i == 0) << apps[i].BundleId;
  unsetenv("XDG_DATA_DIRS");
}

TEST_F(NativeTest, KnowsItsStoreAndItsMachine) {
  // Two installers are known by the names of their stores. Others, even an empty one, come back
  // unchanged.
  const std::pair<const char*, const char*> stores[] = {
      {"com.amazon.venezia", "Amazon"}, {"com.android.vending", "GooglePlay"}, {"shop", "shop"}, {"", ""}};
  for (const auto& [installer, store] : stores) {
    DeviceProfile profile;
    profile.Installer = installer;
    Device::SetProfile(profile);
    EXPECT_EQ(Native::GetAppStoreName(), store);
  }
  EXPECT_GT(Native::GetAvailableMemory(), 1 << 20);
  EXPECT_LT(Native::GetAvailableMemory(), Native::GetTotalMemory());
}

TEST_F(NativeTest, AFormIsPosted) {
  LetFramesWaitForHost();
  host.SetResponse("/form", 200, "thanks");
  WebRequest request =
      Service::CreateWebRequest(host.GetUrl() + "/form", {{"name", "Frog & Co"}, {"a=b", ""}});
  while (!request.IsDone()) world.RunFrame(1.0 / 60);
  EXPECT_EQ(request.GetBody(), "thanks");
  // A blank becomes "%20" and not "+", "&" and "=" are escaped in names and values, and an empty
  // value keeps its "=".
  EXPECT_THAT(host.TakePosts(), ElementsAre(testing::FieldsAre("/form", "application/x-www-form-urlencoded",
                                                               "name=Frog%20%26%20Co&a%3Db=")));
}

TEST_F(NativeTest, ThePageCanBeMadeAheadAndItsButtonTakenAway) {
  Start("scenes/title");
  Run(120);
  Parents& parents = *FindComponent<Parents>();
  EXPECT_TRUE(parents.GetContent().GetSceneObject().IsActive());
  // An error of the page takes the parents button away at once, without a frame in between.
  parents.FireError();
  EXPECT_FALSE(parents.GetContent().GetSceneObject().IsActive());

  Biz().GetNative()->PreLoadPromoWebView();
  // No frame has run since the call, so the page is ready as soon as the call returns.
  EXPECT_TRUE(Biz().GetNative()->PromoWebViewReady);
  EXPECT_EQ(Biz().GetNative()->PromoWebViewError, "");
}

}  // namespace
