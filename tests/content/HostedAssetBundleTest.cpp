/*
 * Runs bundle downloads from start to end against a local HTTP host and checks what arrives, what
 * is requested and what stays in the cache. A test writes two addresses with AddPrefs; Fetch then
 * makes an adaptor, and Finish runs frames until it is done and turns the outcome into a string.
 * The adaptor uses the cache if it can, and otherwise the host that the look-up names or, failing
 * that, the default one. Tests age the look-up's answer by moving the member now instead of
 * waiting.
 */
#include "content/bundles/AssetBundleCache.h"
#include "content/bundles/AssetBundleLoader.h"
#include "content/bundles/adaptors/HostedAssetBundleAdaptor.h"
#include "content/bundles/adaptors/ServerAdaptor.h"
#include "engine/assets/LoadPace.h"
#include "engine/assets/TextAsset.h"
#include "tests/content/HostedFixture.h"

using namespace Engine;
using namespace KippoCore::AssetBundles;
using namespace std::chrono_literals;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::StartsWith;
using testing::UnorderedElementsAre;
namespace fs = std::filesystem;

namespace {

using Provider = HostedAssetBundleHostProvider;

struct HostedAssetBundleTest : HostedFixture {
  // The clock set in the constructor reads this member, so time stands still until a test moves
  // it, and ages are exact.
  Provider::TimePoint now{1000h};
  const Metadata& park = bundles["park"];

  HostedAssetBundleTest() {
    Provider::SetClock([this] { return now; });
  }

  // The error, or the text of the bundle's note.
  std::string Finish(IAssetBundleAdaptor& adaptor) {
    RunUntil([&] { return adaptor.IsDone(); });
    EXPECT_EQ(adaptor.GetProgress(), adaptor.GetError().empty() ? 1 : -1);
    // A download-only adaptor ends with neither a bundle nor an error, so the result is then an
    // empty string.
    if (!adaptor.GetAssetBundle()) return adaptor.GetError();
    return std::string(
        Cast<TextAsset>(adaptor.GetAssetBundle()->Load("note.txt", ClassInfo::Of<TextAsset>()))->GetText());
  }
  std::string Fetch(const Metadata& bundle, bool downloadOnly = false) {
    HostedAssetBundleAdaptor adaptor(bundle, downloadOnly);
    return Finish(adaptor);
  }
  std::vector<std::string> GetCachedFiles() const {
    std::vector<std::string> files;
    for (const auto& entry : fs::recursive_directory_iterator(folder / "data"))
      if (entry.is_regular_file()) files.push_back(entry.path());
    return files;
  }
  static std::string GetFile(const Metadata& bundle) { return BundleCache::GetFile(bundle.GetVersion()); }
  // For the smooth pace, at which nobody can tell how many frames it takes.
  void WaitUntil(const std::function<bool()>& condition) {
    while (!condition()) world.RunFrame(0.02);
  }
};

TEST_F(HostedAssetBundleTest, ComesFromTheHostThatTheLookUpNamesAndThenFromTheCache) {
  // The default address ends in "/default", so a request for "/v1/park" proves that the looked-up
  // host was used: the default would give "/default/v1/park". The two slashes after the other
  // address must not reach the request.
  AddPrefs(host.GetUrl() + "/default", host.GetUrl() + "//");
  EXPECT_FALSE(AssetBundleCache::IsAssetBundleCached("park"));
  auto request = AssetBundleLoader::LoadAsync("park");
  std::vector<float> progress;
  RunUntil([&] { return progress.push_back(request->GetProgress()), request->IsDone(); });
  EXPECT_TRUE(request->GetAssetBundle());
  EXPECT_TRUE(std::ranges::is_sorted(progress));
  EXPECT_THAT(progress, Contains(0.5f));
  EXPECT_THAT(host.TakeRequests(), ElementsAre(LookUp, "/v1/park"));
  EXPECT_TRUE(AssetBundleCache::IsAssetBundleCached("park"));

  // An hour makes the look-up's answer old, yet no request follows, since a cached bundle needs no
  // host.
  now += 1h;
  EXPECT_EQ(Fetch(park), "v1/park");
  EXPECT_THAT(host.TakeRequests(), IsEmpty());
  EXPECT_THAT(problems, IsEmpty());
}

TEST_F(HostedAssetBundleTest, ABadDownloadIsAnErrorAndLeavesNothingBehind) {
  AddPrefs(host.GetUrl(), "");
  for (auto [fault, error] : {std::pair(BundleHost::Fault::Missing, "404"),
                              {BundleHost::Fault::CutOff, "partial file"},
                              {BundleHost::Fault::Altered, "checksum"}}) {
    host.SetFault(fault);
    for (bool downloadOnly : {false, true})
      EXPECT_THAT(Fetch(park, downloadOnly), testing::AllOf(StartsWith("[HAB] "), HasSubstr(error)));
  }
  host.SetFault(BundleHost::Fault::None);
  // A sound bundle with the right checksum, as a forger could make it.
  Metadata forged = Publish("park", "forged");
  // Checksum and file still agree here, so the hash alone can give the bundle away.
  forged.Hash = park.Hash;
  EXPECT_THAT(Fetch(forged), HasSubstr("not the expected one"));
  EXPECT_THAT(GetCachedFiles(), IsEmpty());
  EXPECT_EQ(Fetch(park), "v1/park");
}

TEST_F(HostedAssetBundleTest, ADamagedCopyInTheCacheIsFetchedAgain) {
  AddPrefs(host.GetUrl(), "");
  ASSERT_EQ(Fetch(park), "v1/park");
  const std::string sound = *Files::Read(GetFile(park)), other = *Files::Read(folder / "host/v1/town");
  Metadata withoutChecksum = park;
  withoutChecksum.Crc = 0;
  // Two descriptions, three kinds of damage and two modes make twelve rounds. The empty and the
  // halved file are broken archives, but the bundle of "town" is whole and merely the wrong one.
  // Even a download-only fetch has to notice and replace it.
  for (const Metadata& bundle : {park, withoutChecksum})
    for (const std::string& damaged : {std::string(), sound.substr(0, sound.size() / 2), other})
      for (bool downloadOnly : {false, true}) {
        Files::Replace(GetFile(park), damaged);
        EXPECT_EQ(Fetch(bundle, downloadOnly), downloadOnly ? "" : "v1/park");
        EXPECT_EQ(Files::Read(GetFile(park)), sound);
      }

  // When no replacement can be had, the error is reported and the wrong copy is gone too, rather
  // than being used.
  Files::Replace(GetFile(park), other);
  host.SetFault(BundleHost::Fault::Missing);
  EXPECT_EQ(Fetch(park), "[HAB] HTTP status 404");
  EXPECT_FALSE(AssetBundleCache::IsAssetBundleCached("park"));
}

TEST_F(HostedAssetBundleTest, ANewVersionTakesThePlaceOfTheOldOneOnceItIsThere) {
  AddPrefs(host.GetUrl(), "");
  const Metadata next = Publish("park", "v2"), &scenes = bundles["park-scenes"];
  Fetch(park);
  Fetch(scenes);
  // A failed download must not cost the old version. Nor may a change of "park" touch
  // "park-scenes", whose name merely begins the same.
  host.SetFault(BundleHost::Fault::CutOff);
  Fetch(next);
  EXPECT_THAT(GetCachedFiles(), UnorderedElementsAre(GetFile(park), GetFile(scenes)));
  host.SetFault(BundleHost::Fault::None);
  EXPECT_EQ(Fetch(next, true), "");
  EXPECT_THAT(GetCachedFiles(), UnorderedElementsAre(GetFile(next), GetFile(scenes)));
}

TEST_F(HostedAssetBundleTest, ACacheThatCannotBeWrittenIsAnError) {
  AddPrefs(host.GetUrl(), "");
  Files::Replace(folder / "data/bundles", "in the way");
  EXPECT_THAT(Fetch(park, true), StartsWith("[HAB] Cannot write"));
}

TEST_F(HostedAssetBundleTest, AllShareOneLookUpUntilItsAnswerIsOld) {
  AddPrefs("", host.GetUrl());
  // Both are made before either is finished, so they wait for the same look-up. The download
  // itself is not shared: "/v1/park" is asked for twice.
  HostedAssetBundleAdaptor first(park, false), twin(park, true);
  EXPECT_EQ(Finish(first), "v1/park");
  EXPECT_EQ(Finish(twin), "");
  // After 14 seconds the answer still serves; 2 more make 16, and "town" causes a second look-up.
  now += 14s;
  Fetch(bundles["park-scenes"]);
  now += 2s;
  Fetch(bundles["town"]);
  EXPECT_THAT(host.TakeRequests(),
              ElementsAre(LookUp, "/v1/park", "/v1/park", "/v1/park-scenes", LookUp, "/v1/town"));
}

TEST_F(HostedAssetBundleTest, ALookUpThatNamesNoHostLeavesTheDefaultOne) {
  AddPrefs(host.GetUrl() + "/", host.GetUrl());
  // The host in the 201 answer is ignored although its body is well formed. The last body can be
  // read but names no host, which is no cause for a warning.
  const std::tuple<int, std::string, std::string> cases[] = {
      {404, "", "Request failed: status = 404, error='HTTP status 404'"},
      {201, R"({"hab": {"host": "elsewhere"}})", "Request failed: status = 201, error=''"},
      {200, "<html>", "Request response parsing failed: data = <html>"},
      {200, R"({"status": 1, "hab": {}})", ""}};
  for (const auto& [status, body, warning] : cases) {
    host.SetResponse("/config/hab", status, body);
    EXPECT_EQ(Fetch(park), "v1/park");
    EXPECT_EQ(problems, warning.empty() ? std::vector<std::string>()
                                        : std::vector{"[HostedAssetBundleHostProvider] " + warning});
    problems.clear();
    // The next round needs both steps to look up again: with the file still there the cache would
    // answer, and without the 16 seconds the last outcome could still hold.
    fs::remove(GetFile(park));
    now += 16s;
  }
}

TEST_F(HostedAssetBundleTest, ASilentLookUpIsGivenUpAndItsLateAnswerIgnored) {
  SetLoadPace(LoadPace::Smooth);
  BundleHost service(folder);
  service.SetFault(BundleHost::Fault::Silent);
  AddPrefs(host.GetUrl(), service.GetUrl());
  HostedAssetBundleAdaptor adaptor(park, false);
  auto provider = HostedAssetBundleAdaptor::GetHostProvider(*AssetBundleLoader::GetInstance());
  // The look-up is still running 30 seconds on; one second more ends it, and the bundle comes from
  // the default host.
  now += 30s;
  world.RunFrame(0.02);
  EXPECT_EQ(provider->GetState(), HostProviderState::Running);
  now += 1s;
  WaitUntil([&] { return adaptor.IsDone(); });
  EXPECT_EQ(Finish(adaptor), "v1/park");
  EXPECT_TRUE(provider->HasExpiredData());
  service.SetFault(BundleHost::Fault::None);
  WaitUntil([&] { return problems.size() >= 3; });
  EXPECT_THAT(problems,
              ElementsAre(HasSubstr("Cancelling due to timeout..."), HasSubstr("Cancelled state set"),
                          HasSubstr("Ignoring web request return.")));
  EXPECT_EQ(provider->GetHostName(), "");
}

TEST_F(HostedAssetBundleTest, ADownloadEndsWithItsAdaptor) {
  SetLoadPace(LoadPace::Smooth);
  AddPrefs(host.GetUrl(), "");
  host.SetFault(BundleHost::Fault::Silent);
  HostedAssetBundleAdaptor adaptor(park, false);
  // The request has to reach the host first; otherwise Dispose would end an adaptor that had not
  // begun to download.
  WaitUntil([&] { return !host.TakeRequests().empty(); });
  adaptor.Dispose();
  EXPECT_TRUE(adaptor.IsDone());
  host.SetFault(BundleHost::Fault::None);
  SetLoadPace(LoadPace::Steady);
  Fetch(bundles["town"]);
  EXPECT_THAT(GetCachedFiles(), ElementsAre(GetFile(bundles["town"])));
}

TEST_F(HostedAssetBundleTest, WhatCannotBeFetchedFailsWithoutAskingAnybody) {
  EXPECT_EQ(HostedAssetBundleAdaptor({}, false).GetError(), "[HAB] Missing asset bundle name");
  EXPECT_EQ(HostedAssetBundleAdaptor({"park", {}, 1, ""}, false).GetError(),
            "[HAB] Missing asset bundle hash");
  EXPECT_EQ(AssetBundleLoader::LoadAsync("on-demand")->GetError(),
            "OnDemandResources is not available on the current platform: Android");
  // The order of these steps matters: no settings have been added yet here, and the ones added
  // next hold two empty addresses.
  EXPECT_EQ(Fetch(park), "[HAB] Could not load HostedAssetBundlePrefs_Generated.");
  AddPrefs("", "");
  EXPECT_EQ(Fetch(park), "[HAB] There is no valid web address to ask");
  world.Quit();
  // After the app has quit, an adaptor is done at once without an error, so an empty error alone
  // does not mean that there is a bundle.
  HostedAssetBundleAdaptor late(park, false);
  EXPECT_TRUE(late.IsDone());
  EXPECT_EQ(late.GetError(), "");
}

TEST_F(HostedAssetBundleTest, AddressesArePutTogetherSafely) {
  EXPECT_EQ(HostedAssetBundleAdaptor::CombineUrl({"", "https://host//", "", "/a/", "b"}), "https://host/a/b");
  // Platform is left out and gives an empty "platform=". Reserved characters are percent-encoded
  // and others go byte by byte in UTF-8, so "/" becomes %2F and "é" becomes %C3%A9, while dots
  // stay.
  Provider::SetCollectAppInfo([](Provider::AppInfo& info) {
    info = {{"AppVersion", "1.2 #3"}, {"Locale", "pt-BR&x=é"}, {"BundleId", "a.b"}, {"ProductLine", "../?"}};
  });
  EXPECT_EQ(
      Provider::GetRequestUrl("https://host/"),
      "https://host/config/"
      "hab?appVersion=1.2%20%233&locale=pt-BR%26x%3D%C3%A9&platform=&bundleId=a.b&productLine=..%2F%3F");
  // lexically_normal resolves ".." in the text alone, so a name that climbed out would no longer
  // begin with the cache folder.
  for (const char* name : {"..", "../../x", "/etc"})
    EXPECT_THAT(fs::path(BundleCache::GetFile({name, "0"})).lexically_normal().string(),
                StartsWith((folder / "data/bundles/").lexically_normal()));
}

TEST_F(HostedAssetBundleTest, TheServerAdaptorKeepsNothing) {
  // The adaptor asks for "park" below "token" with ".zip" added, which is why the bundle is
  // published under that name.
  Publish("park.zip", "token");
  ServerAdaptor found("park", {"token", host.GetUrl()}), lost("moon", {"token", host.GetUrl()});
  EXPECT_EQ(Finish(found), "token/park.zip");
  EXPECT_EQ(Finish(lost), "HTTP status 404");
  EXPECT_THAT(GetCachedFiles(), IsEmpty());
  EXPECT_THROW(ServerAdaptor("park", {"", host.GetUrl()}), std::invalid_argument);
}

}  // namespace
