/*
 * Runs the content downloader against a test host and checks its queue, its states, the order of
 * its events and what ends up in the cache. An item belongs to a Playset that names two bundles,
 * one of resources and one of scenes. Listeners on the downloader and on the items turn what they
 * hear into lines such as "park Queued" in one shared list. Run lets time pass and hands that list
 * over, so a test reads it as the story since the last call.
 */
#include "project/downloads/ContentDownloader.h"

#include "content/NameOf.h"
#include "content/bundles/AssetBundleCache.h"
#include "content/bundles/AssetBundleLoader.h"
#include "content/bundles/adaptors/LowDiskSpaceAssetBundleAdaptor.h"
#include "engine/assets/AssetStore.h"
#include "engine/assets/Resources.h"
#include "project/InternetReachabilityRequest.h"
#include "project/downloads/MockContentDownloader.h"
#include "tests/content/HostedFixture.h"
#include "tests/engine/SetFields.h"

using namespace Engine;
using namespace KippoApp::ContentDownloader;
using namespace KippoCore::AssetBundles;
using KippoApp::Project::InternetReachabilityRequest;
using KippoCore::NameOf;
using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;

namespace ContentDownloaderTests {

using Item = ContentDownloadItem;
using State = ContentDownloadState;
using Error = ContentDownloadError;

class Playset final : public KippoApp::Content::ContentInfo {};

struct ContentDownloaderTest : HostedFixture {
  // Held by its abstract type so that the test of the mock can put the mock here before it makes
  // an item.
  Ref<AbstractContentDownloader> downloader = ContentDownloader::GetInstance();
  std::vector<std::string> events;
  // What a listener does when it hears of an event.
  std::map<std::string, std::function<void()>> answers;
  // Has to come after the downloader: members are set up in the order of their declaration, and
  // MakeItem already uses it.
  Item &park = MakeItem("park", "park-scenes"), &town = MakeItem("town", "town-scenes");

  ContentDownloaderTest() {
    AddPrefs("", host.GetUrl());
    Add(*builtIn, "KippoCore.Submodules.SubmoduleMap", Guid('b'), "modules", "SubmoduleMap", "{}");
    downloader->OnDownloaderDownloadStart.Add<&ContentDownloaderTest::OnStart>(*this);
    downloader->OnDownloaderDownloadFinish.Add<&ContentDownloaderTest::OnFinish>(*this);
    downloader->OnDownloaderDownloadCancel.Add<&ContentDownloaderTest::OnCancel>(*this);
    downloader->OnDownloaderDownloadError.Add<&ContentDownloaderTest::OnError>(*this);
    world.RunFrame(0.02);
  }

  Item& MakeItem(const std::string& resources, const std::string& scenes) {
    Playset& playset = AssetStore::Get().Create<Playset>();
    Json fields;
    fields.Set("ResourceAssetBundleName", resources);
    fields.Set("SceneAssetBundleName", scenes);
    Testing::SetFields(playset, fields);
    return Watch(playset);
  }
  // Apart from MakeItem, this serves a playset that was loaded as an asset, so that its item
  // reports to the same list.
  Item& Watch(Playset& playset) {
    Item& item = downloader->GetContentDownloadItem(playset);
    item.OnDownloadStateChange.Add<&ContentDownloaderTest::OnState>(*this);
    item.OnRefreshStateChange.Add<&ContentDownloaderTest::OnRefresh>(*this);
    return item;
  }

  void Note(Item& item, const std::string& what) {
    events.push_back(item.GetContentInfo()->GetResourceAssetBundleName() + " " + what);
    // The answer is taken out of the map before it runs, so it works once and cannot set itself
    // off again. The event is already in the list by then, so whatever the answer causes is noted
    // after it.
    if (auto answer = answers.extract(events.back())) answer.mapped()();
  }
  void OnState(Item& item) {
    // An item in error is noted by the name of its error. "park UnknownError" is thus a change of
    // state, while the downloader's own error event reads "park error: ...".
    Note(item, item.GetState() == State::Error ? NameOf(item.GetError()) : NameOf(item.GetState()));
  }
  void OnRefresh(Item& item) { Note(item, "refreshed: " + NameOf(item.GetState())); }
  void OnStart(Item& item) { Note(item, "starts"); }
  void OnFinish(Item& item, bool isThere) { Note(item, isThere ? "is there" : "is not there"); }
  void OnCancel(Item& item) { Note(item, "cancelled"); }
  void OnError(Error error, const std::string& message, const std::string& adaptorType, Item& item) {
    Note(item, Format("error: {0}, {1}, {2}", NameOf(error), message, adaptorType));
  }

  // What happened since the last call, within some more seconds.
  std::vector<std::string> Run(int seconds = 3) {
    // 50 frames of 0.02 seconds make one second, so the default is 150 frames.
    for (int frame = 0; frame < 50 * seconds; ++frame) world.RunFrame(0.02);
    return std::exchange(events, {});
  }
  void RequestBoth() {
    park.RequestDownload("test");
    town.RequestDownload("test");
    // Drops the notes of queueing, along with anything noted earlier in the test.
    events.clear();
  }
  // Until the park's first bundle is there.
  void RunHalfway() {
    // The scenes of the park are still to come at this point, which makes it the place to break
    // off a download in the middle.
    RunUntil([&] { return AssetBundleCache::IsAssetBundleCached("park"); });
    events.clear();
  }
  void SetOnline(bool isOnline) {
    // Both sides have to change: the reachability is what the device reports, and the fault makes
    // the host fail a download that is already under way.
    Network::SetReachability(isOnline ? NetworkReachability::Wifi : NetworkReachability::None);
    host.SetFault(isOnline ? BundleHost::Fault::None : BundleHost::Fault::Missing);
  }
};

TEST_F(ContentDownloaderTest, FetchesOnePlaysetAfterTheOtherForLaterVisits) {
  // The park is asked for twice but is queued and fetched once.
  for (Item* item : {&park, &town, &park}) item->RequestDownload("tile");
  std::vector<float> progress;
  // The comma operator notes the progress before it looks at the state, so the value at completion
  // is among the samples too.
  RunUntil(
      [&] { return progress.push_back(park.GetDownloadProgress()), park.GetState() == State::Complete; });
  EXPECT_TRUE(std::ranges::is_sorted(progress));
  EXPECT_THAT(progress, testing::IsSupersetOf({0.0f, 0.25f, 0.5f, 0.75f, 1.0f}));
  EXPECT_THAT(Run(), ElementsAre("park Queued", "town Queued", "park starts", "park Downloading",
                                 "park Complete", "park is there", "town starts", "town Downloading",
                                 "town Complete", "town is there"));
  EXPECT_THAT(host.TakeRequests(),
              testing::IsSupersetOf({"/v1/park", "/v1/park-scenes", "/v1/town", "/v1/town-scenes"}));
  // The reference is there but holds no bundle: the download fills the cache and keeps nothing
  // loaded.
  EXPECT_EQ(DownloadAssetBundleReference::FindReference("park")->GetAssetBundle(), nullptr);

  SetOnline(false);
  // The host fails by now, so this bundle has to come from the cache.
  auto visit = AssetBundleLoader::LoadAsync("park");
  RunUntil([&] { return visit->IsDone(); });
  EXPECT_TRUE(visit->GetAssetBundle());

  Destroy(downloader.Get());
  Run(1);
  EXPECT_THAT(problems, Contains("DownloadAssetBundleReference.Dispose(): town-scenes"));
}

TEST_F(ContentDownloaderTest, TheMobileNetworkIsUsedOnlyWhenTheParentsAllowIt) {
  Network::SetReachability(NetworkReachability::Carrier);
  park.RequestDownload("");
  InternetReachabilityRequest::SetDownloadViaWiFiOnly(false);
  park.RequestDownload("");
  EXPECT_THAT(Run(), ElementsAre("park NoWifi"));
  // The request made after the setting changed left no event. An item that has failed needs a
  // cancel before a new request gets through.
  park.CancelDownload(false);
  park.RequestDownload("");
  EXPECT_THAT(Run(), Contains("park is there"));
}

TEST_F(ContentDownloaderTest, TheQueueWaitsForAConnectionAndSaysSoOnce) {
  // With Wi-Fi only still in force, the lost connection would be noted as NoWifi instead.
  InternetReachabilityRequest::SetDownloadViaWiFiOnly(false);
  RequestBoth();
  SetOnline(false);
  // Both items show the error and return to the queue, but the error event comes once, for the
  // first of them. Its text ends in a comma and a space because no adaptor is named.
  EXPECT_THAT(Run(), ElementsAre("park NoInternet", "town NoInternet", "park Queued", "town Queued",
                                 "park error: NoInternet, Internet is not reachable., "));
  SetOnline(true);
  EXPECT_LE(RunUntil([&] { return park.GetState() == State::Downloading; }), 31);
}

TEST_F(ContentDownloaderTest, ADownloadThatLostItsConnectionIsTheFirstToGoOn) {
  RequestBoth();
  RunHalfway();
  SetOnline(false);
  EXPECT_THAT(Run(),
              ElementsAre("park LostWifi", "park error: LostWifi, [HAB] HTTP status 404, HostedAssetBundle",
                          "park is not there", "park Queued"));
  SetOnline(true);
  // The park went back into the queue ahead of the town, so it starts first.
  EXPECT_THAT(Run(), ElementsAre("park starts", "park Downloading", "park Complete", "park is there",
                                 "town starts", "town Downloading", "town Complete", "town is there"));
  // The first bundle was in the cache before the connection broke, so going on does not ask for it
  // again.
  EXPECT_THAT(host.TakeRequests(), Contains("/v1/park").Times(1));
}

TEST_F(ContentDownloaderTest, AFullDiskEmptiesTheQueueAndOtherFailuresDoNot) {
  Item &nameless = MakeItem("", ""), &lost = MakeItem("on-demand", "shipped");
  nameless.RequestDownload("");
  lost.RequestDownload("");
  RequestBoth();
  RunHalfway();
  // Both items have failed while the park is already half done, so the queue has moved on past
  // them.
  EXPECT_EQ(nameless.GetError(), Error::UnknownError);
  EXPECT_EQ(lost.GetError(), Error::UnknownError);
  // Set between the two bundles of the park. The park fails on its second one, and the town, which
  // is just waiting, gets the same error and leaves the queue.
  LowDiskSpaceAssetBundleAdaptor::SetIsDiskSpaceLow([] { return true; });
  EXPECT_THAT(Run(),
              ElementsAre("park RunOutOfDiskSpace", testing::EndsWith("LowDiskSpaceError, HostedAssetBundle"),
                          "park is not there", "town RunOutOfDiskSpace"));
  EXPECT_TRUE(downloader->GetDownloadQueue().IsEmpty());
}

TEST_F(ContentDownloaderTest, ACancelledDownloadMakesWayAndACompleteOneNeedsForce) {
  RequestBoth();
  RunHalfway();
  park.CancelDownload(false);
  EXPECT_THAT(Run(), ElementsAre("park Unknown", "park cancelled", "park is not there", "town starts",
                                 "town Downloading", "town Complete", "town is there"));
  // Without force a completed item stays as it is. With force it returns to Unknown, and the
  // events are there at once, without a frame in between.
  town.CancelDownload(false);
  EXPECT_THAT(events, IsEmpty());
  town.CancelDownload(true);
  EXPECT_THAT(events, ElementsAre("town Unknown", "town cancelled"));

  // Removes the files behind the downloader's back, so the new request has to fetch them again.
  std::filesystem::remove_all(folder / "data/bundles");
  town.RequestDownload("");
  EXPECT_THAT(Run(), Contains("town is there"));
  EXPECT_TRUE(AssetBundleCache::IsAssetBundleCached("town"));
}

TEST_F(ContentDownloaderTest, WhatAListenerCancelsStaysCancelled) {
  for (const char* moment :
       {"park Queued", "park starts", "park Downloading", "park LostWifi", "park is not there"}) {
    // An answer works once, so the empty map checked below proves that the moment really came.
    answers[moment] = [&] { park.CancelDownload(false); };
    park.RequestDownload("");
    RunUntil([&] { return park.GetState() != State::Queued; });
    // Breaks a download that is still running, which brings about the last two moments. In the
    // earlier rounds the park is cancelled by now.
    SetOnline(false);
    Run();
    SetOnline(true);
    // An item left in the queue would start here, now that the host answers again.
    EXPECT_THAT(Run(), IsEmpty()) << moment;
    EXPECT_THAT(answers, IsEmpty()) << moment;
    EXPECT_EQ(park.GetState(), State::Unknown) << moment;
    // Gives the next round something to download and so to interrupt.
    std::filesystem::remove_all(folder / "data/bundles");
  }
  RequestBoth();
  SetOnline(false);
  // Here the listener of one item cancels another. The town is next to get the error, and must
  // neither stay in that state nor return to the queue.
  answers["park NoWifi"] = [&] { town.CancelDownload(false); };
  Run();
  EXPECT_EQ(town.GetState(), State::Unknown);
}

TEST_F(ContentDownloaderTest, ARefreshTellsWhatIsOnTheDevice) {
  park.RequestDownload("");
  Run();
  // Forgets the requests of the download, so that the empty list at the end shows that a refresh
  // asks nothing of the host.
  host.TakeRequests();
  // Complete takes both bundles, whether shipped or cached. The park's resources with the town's
  // scenes give Unknown, as the town was not downloaded.
  const std::tuple<const char*, const char*, State> cases[] = {{"shipped", "shipped", State::Complete},
                                                               {"park", "park-scenes", State::Complete},
                                                               {"park", "town", State::Unknown},
                                                               {"shipped", "on-demand", State::Unknown},
                                                               {"shipped", "not in the map", State::Unknown},
                                                               {"", "", State::Unknown}};
  for (auto [resources, scenes, state] : cases) {
    MakeItem(resources, scenes).RequestRefresh();
    EXPECT_THAT(Run(1), ElementsAre(Format("{0} Refreshing", resources),
                                    Format("{0} refreshed: {1}", resources, NameOf(state))))
        << scenes;
  }
  EXPECT_THAT(host.TakeRequests(), IsEmpty());
}

TEST_F(ContentDownloaderTest, AnItemLooksOnceAndTheDownloaderEachTime) {
  park.RequestDownload("");
  park.RequestRefresh();
  EXPECT_THAT(Run(), Contains("park refreshed: Queued"));
  std::filesystem::remove_all(folder / "data/bundles");
  park.RequestRefresh();
  downloader->RequestRefresh({&park, &town});
  // The item's own refresh still says Complete although the files are gone, and has no Refreshing
  // step. The downloader's refresh looks again and finds nothing.
  EXPECT_THAT(Run(), ElementsAre("park refreshed: Complete", "park Refreshing", "park refreshed: Unknown",
                                 "town Refreshing", "town refreshed: Unknown"));
  EXPECT_EQ(DownloadAssetBundleReference::FindReference("park"), nullptr);
}

TEST_F(ContentDownloaderTest, AllPlaysetsAreRefreshedOnceAfterFiveSeconds) {
  Add(*builtIn, "ContentDownloaderTests.Playset", Guid('1'), "playset", "Playset",
      R"({"ResourceAssetBundleName": "shipped", "SceneAssetBundleName": "shipped"})");
  Add(*builtIn, "KippoApp.Project.ProjectInfo", Guid('2'), "project", "ProjectInfo",
      R"({"ContentInfo": [")" + Guid('1') + R"("]})");
  Watch(*Resources::Load<Playset>("Playset"));
  ContentDownloader::RefreshAllContent();
  // Nothing happens in the first 4 seconds, the refresh falls within the next 2, and the 10 after
  // that stay quiet.
  EXPECT_THAT(Run(4), IsEmpty());
  EXPECT_THAT(Run(2), ElementsAre("shipped Refreshing", "shipped refreshed: Complete"));
  EXPECT_THAT(Run(10), IsEmpty());
}

TEST_F(ContentDownloaderTest, TheMockOnlyPretends) {
  MockContentDownloader& mock = *MockContentDownloader::GetInstance();
  // From here on MakeItem asks the mock for its items; the fixture's own park and town still
  // belong to the real downloader.
  downloader = &mock;
  Item& item = MakeItem("park", "park-scenes");
  item.RequestRefresh();
  EXPECT_THAT(Run(1), ElementsAre("park Refreshing"));
  // The refresh has not finished after a second, so it is called off before the download.
  item.CancelRefresh();
  item.RequestDownload("");
  EXPECT_THAT(Run(1), ElementsAre("park Queued", "park Downloading"));
  // Half is reached after one second, so the pretended download takes about two, and the next Run
  // sees it complete.
  EXPECT_NEAR(item.GetDownloadProgress(), 0.5, 0.05);
  EXPECT_THAT(Run(2), ElementsAre("park Complete"));
  mock.MockError = Error::UnknownError;
  // The item is complete, so it takes force to make it ready for another request.
  item.CancelDownload(true);
  item.RequestDownload("");
  EXPECT_THAT(Run(1), Contains("park UnknownError"));
  EXPECT_THAT(host.TakeRequests(), IsEmpty());
}

}  // namespace ContentDownloaderTests

// The test of RefreshAllContent names this type as text, so a rename has to be made there as well.
ENGINE_CLASS(ContentDownloaderTests::Playset)
