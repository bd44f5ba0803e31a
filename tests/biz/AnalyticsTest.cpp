/*
 * Checks how events get from TrackEvent into the app's event file and on to a host, and how
 * crashes and exceptions become events of their own. A test launches the app or just calls the
 * Facade, then reads the file through GetTracked or the requests through TakeSent. Quit ends a
 * launch but keeps its files and preferences, so the next launch in the same test meets what the
 * last one left. Problems that the app reports pile up in one list, which some tests empty in
 * between so that later checks start from nothing.
 */
#include "biz/analytics/Analytics.h"

#include <filesystem>
#include <fstream>

#include "biz/Facade.h"
#include "biz/analytics/AnalyticsController.h"
#include "biz/analytics/AnalyticsOptions.h"
#include "biz/analytics/Mixpanel.h"
#include "biz/native/Native.h"
#include "engine/device/Preferences.h"
#include "engine/threads/Thread.h"
#include "navigation/SceneController.h"
#include "tests/OrdinaryRights.h"
#include "tests/biz/BizFixture.h"

using namespace Engine;
using namespace KippoBiz;
using testing::_;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Pair;

namespace {

struct AnalyticsTest : BizFixture {
  // Lies in the same folder that Quit sets as the persistent one, so a test can plant the file for
  // the next start or look whether it is still there.
  const std::string crashFile = ownFiles.GetPath() / "exception.txt";

  void Launch() {
    Start("scenes/bootstrap");
    RunUntilShown("scenes/intro");
  }
};

// Puts a comma after each name and keeps the order of the members, so one comparison checks both
// which properties there are and how they are ordered.
std::string ListNames(const Json& properties) {
  std::string names;
  for (const auto& [name, value] : properties.GetMembers()) names += name + ",";
  return names;
}

TEST_F(AnalyticsTest, EachLaunchTellsTheHostOfItsStartAndItsEnd) {
  std::vector<Json> identities;
  // The second round finds the install time, the count and the identity that the first one stored.
  for (int launch : {1, 2}) {
    TrackToHost();
    Launch();
    Run(60);
    int64_t installTime = Preferences::GetInt64("appInstallTime");
    // Later than 32 bits reach.
    constexpr int64_t Later = int64_t{1} << 32;
    // The first launch notes the present time. The second must give back the 4294967296 stored
    // below, which would be lost if any step went through 32 bits.
    EXPECT_NEAR(installTime, launch == 1 ? std::time(nullptr) : Later, 100);
    Preferences::SetInt("appInstallTime", Later);
    Quit();

    auto sent = TakeSent();
    // TakeSent sorts by name, so the exit comes first although it was sent for the end of the
    // launch.
    ASSERT_THAT(sent, ElementsAre(Pair("App Exit", _), Pair("App Started", _)));
    const Json &exit = sent.begin()->second, &start = sent.rbegin()->second;
    EXPECT_EQ(ListNames(start),
              "distinct_id,token,App Name,App Id,Url Scheme,Internet Connection Type,Language Code,Locale,"
              "Platform,Device Country Code,Accelerometer,Gyroscope,Location Service,Vibration,Has Camera,"
              "Screen Density,Screen Orientation,Screen Height px,Screen Width px,Timezone,Bundle Version,"
              "Bundle Version Code,X-Promo SDK Version,count,");
    EXPECT_EQ(start["count"], launch);
    EXPECT_EQ(start["token"], "sesame");
    EXPECT_THAT(start["Timezone"].AsText(), testing::MatchesRegex("[A-Z][^/]+(/.+)?"));
    EXPECT_EQ(start["App Name"], "ZimbleGooglePlay");
    EXPECT_THAT(exit["Scene"].AsText(), HasSubstr("intro"));
    // Sixty frames are one second. The range from 0.9 to 1.5 leaves room for the time until the
    // intro is shown.
    EXPECT_NEAR(exit["$duration"].AsNumber(), 1.2, 0.3);
    identities.push_back(start["distinct_id"]);
  }
  EXPECT_EQ(identities[0], identities[1]);
  // The token goes along with what is sent, but must not get into the file on the device.
  EXPECT_THAT(*Files::Read(MixpanelLibrary::GetEventFilePath()), testing::Not(HasSubstr("sesame")));
  EXPECT_THAT(problems, IsEmpty());
}

TEST_F(AnalyticsTest, SwitchedOffItOnlyCountsTheLaunch) {
  TrackToHost();
  SetMode<AnalyticsOptions>("Disabled");
  // Planted so that its survival at the end shows that a launch with analytics switched off leaves
  // crash files alone.
  Files::Replace(crashFile, "{}");
  Launch();
  // The object is still there when switched off, and has to take a property without tracking or
  // sending anything.
  Analytics::Find()->SetProperty("Colour", "plum");
  EXPECT_EQ(AnalyticsController::GetAppLaunchCounter(), 1);
  Quit();
  EXPECT_THAT(host.TakeRequests(), IsEmpty());
  EXPECT_THAT(GetTracked("App Started"), IsEmpty());
  EXPECT_TRUE(std::filesystem::exists(crashFile));
}

TEST_F(AnalyticsTest, WithoutATokenEventsStayInTheFile) {
  // Sets the host alone, where TrackToHost would set the token as well.
  Settings::Get().TrackHost = host.GetUrl();
  Facade::TrackEvent("Private");
  Quit();
  EXPECT_THAT(host.TakeRequests(), IsEmpty());
  EXPECT_EQ(GetTracked("Private").size(), 1u);
}

TEST_F(AnalyticsTest, ATimeIsToldOnce) {
  // Starts a clock under the event's name. The first event of that name takes the time, about one
  // second for 60 frames, and uses the clock up, so the second has no duration at all.
  Facade::TimeEvent("Ride");
  Run(60);
  for (int i = 0; i < 2; ++i) Facade::TrackEvent("Ride");
  const std::vector<Json> rides = GetTracked("Ride");
  ASSERT_EQ(rides.size(), 2u);
  EXPECT_NEAR(rides[0]["$duration"].AsNumber(), 1, 0.1);
  EXPECT_FALSE(rides[1].Find("$duration"));
}

TEST_F(AnalyticsTest, TheFileKeepsTheNewestEventsWhole) {
  // A hundred events with 10,000 letters each come to more than a million bytes.
  for (int number = 0; number < 100; ++number)
    Facade::TrackEvent("Long", Json::Members{{"number", number}, {"text", std::string(10'000, 'x')}});
  std::string lines = *Files::Read(MixpanelLibrary::GetEventFilePath());
  EXPECT_LE(lines.size(), MixpanelLibrary::MaxFileSize);
  std::vector<Json> events = GetTracked("Long");
  // Equal counts mean that each line still reads as one whole event, so shortening the file has
  // cut none of them in the middle.
  ASSERT_EQ(std::ssize(events), std::ranges::count(lines, '\n'));
  EXPECT_GT(events.size(), 10u);
  EXPECT_EQ(events.back()["number"], 99);
}

TEST_F(AnalyticsTest, EventsThatCannotBeReadAreKept) {
  auto track = [] {
    Facade::TrackEvent("Long",
                       Json::Members{{"text", std::string(MixpanelLibrary::MaxFileSize * 2 / 5, 'x')}});
  };
  // Each text takes two fifths of the limit. Two of them stay below it with four fifths, and a
  // third would bring the file to six fifths.
  for (int i = 0; i < 2; ++i) track();
  const std::string file = MixpanelLibrary::GetEventFilePath();
  // With write access alone a new event can still be appended, but the old ones cannot be read to
  // choose which to drop.
  std::filesystem::permissions(file, std::filesystem::perms::owner_write);
  {
    // The third one makes the file too large.
    const Testing::OrdinaryRights rights;
    track();
  }
  // GetTracked has to read the file itself, so the rights must be back before the check.
  std::filesystem::permissions(file, std::filesystem::perms::owner_all);
  // Keeping events that could not be read counts for more here than the size limit.
  EXPECT_EQ(GetTracked("Long").size(), 3u);
}

TEST_F(AnalyticsTest, OnlyTheEventThatIsCutOffOrTooLongIsLost) {
  Facade::TrackEvent("Whole");
  // Leaves half a record without a line break, as an interrupted write does. The next event must
  // begin on a new line, or it would be lost together with this piece.
  std::ofstream(MixpanelLibrary::GetEventFilePath(), std::ios::app) << R"({"event":"Whole","prop)";
  Facade::TrackEvent("Whole");
  // One text is twice as long as the whole file may be, the other takes three quarters of it.
  // Neither is kept, and the three short events around them must stay.
  for (size_t length : {MixpanelLibrary::MaxFileSize * 2, MixpanelLibrary::MaxFileSize * 3 / 4})
    Facade::TrackEvent("Whole", Json::Members{{"text", std::string(length, 'x')}});
  Facade::TrackEvent("Whole");
  EXPECT_EQ(GetTracked("Whole").size(), 3u);
}

// Adds its object's name to the "by" property, so the finished event spells the order in which the
// observers were asked.
struct Signer final : Component, virtual IAnalyticsObserver {
  int Priority = 0;
  int GetPriority() const override { return Priority; }
  void OnTrackEvent(std::string_view, Json& info) override {
    info.Set("by", info["by"].AsText() + GetName());
  }
};

TEST_F(AnalyticsTest, ObserversAreAskedByPriorityAndThenByWhereTheyAre) {
  Launch();
  // Where the object hangs matters as much as its priority: observers below certain objects are
  // found without being added, while those without a parent have to be added by hand.
  auto add = [](const char* name, int priority, Component* below) {
    Signer& signer =
        SceneObject::Create(name, below ? &below->GetSceneObject() : nullptr).AddComponent<Signer>();
    signer.Priority = priority;
    return &signer;
  };
  Signer* last = add("e", 5, AnalyticsController::GetInstance());
  AnalyticsController::AddObserver(add("d", 0, nullptr));
  add("c", 0, Navigator().GetCurrentSceneController());
  add("b", 0, AnalyticsController::GetInstance());
  AnalyticsController::AddObserver(add("a", -1, nullptr));
  // Added twice and removed once, it stays added once. As it also hangs below the controller, it
  // is asked twice, which gives the two "e" at the end.
  AnalyticsController::AddObserver(last);
  AnalyticsController::AddObserver(last);
  AnalyticsController::RemoveObserver(last);
  AnalyticsController::TrackEvent("Signed", {});
  // Priority -1 goes first and 5 last. Among the three with 0, the one below the analytics
  // controller comes before the one below the scene's controller, and the one added by hand comes
  // last, although they were created the other way round.
  EXPECT_EQ(GetTracked("Signed").at(0)["by"], "abcdee");
}

TEST_F(AnalyticsTest, WithoutTheBridgeEventsTakeTheWebClient) {
  // Comes before a token is set, so it brings a complaint and is not among the events that the
  // host gets later.
  Mixpanel::SendEvent("Early");
  EXPECT_THAT(std::exchange(problems, {}), ElementsAre(HasSubstr("without setting the Mixpanel.Token")));
  TrackToHost();
  LetFramesWaitForHost();
  Destroy(Biz().GetNative());
  Run(1);
  // The fixture's host answers "1". A "0" means that the event was refused, and the report must
  // quote the body just as it came, with its blank and line break.
  host.SetResponse("/track/", 200, " 0\n");
  // In base64 these letters make a "+".
  Facade::TrackEvent("Odd", Json::Members{{"text", "~~~~~~"}});
  // Locale is one of the properties that the app adds by itself, so an event that brings its own
  // is refused with an exception and nothing of it is sent.
  EXPECT_THROW(Facade::TrackEvent("Twice", Json::Members{{"Locale", "here"}}), std::invalid_argument);
  RunUntil([&] { return !problems.empty(); });
  EXPECT_THAT(problems, ElementsAre("Error on mixpanel processing event:  0\n"));
  auto sent = TakeSent();
  ASSERT_THAT(sent, ElementsAre(Pair("Odd", _)));
  EXPECT_EQ(sent.begin()->second["text"], "~~~~~~");
  EXPECT_EQ(sent.begin()->second["distinct_id"], Preferences::GetText("mixpanel_distinct_id", "none"));
}

TEST_F(AnalyticsTest, AFailedThreadIsOneCrashAtTheNextStartAndLaterExceptionsGoOnceEach) {
  // Quotes, control characters, a backslash, a letter outside ASCII and great length all have to
  // come through the crash file and the request unchanged.
  const std::string message = "\"far\"\n\t\\ größer" + std::string(2000, '!');
  Launch();
  // Folders tell the user's name.
  StartThread([&] { throw std::out_of_range(message + " [/home/Mia Moon/hat.png] [/tmp/hat]"); }).join();
  Run(2);
  // The launch in which the thread failed tracks nothing. The crash waits in its file until the
  // next start.
  EXPECT_THAT(GetTracked("App Crashed"), IsEmpty());
  Quit();

  TrackToHost();
  Launch();
  EXPECT_FALSE(std::filesystem::exists(crashFile));
  // Must not become an event: the list below holds just one for the exception.
  Log::Error(nullptr, "only an error");
  // A service's own home may be "/", which tells no name.
  const std::string home = std::getenv("HOME");
  setenv("HOME", "/home/Mia Moon", 1);
  Log::Exception(std::runtime_error("near \"/home/Mia Moon/my hats/hat 2.png\" or /home/Mia Moon"));
  setenv("HOME", home.c_str(), 1);
  Quit();
  auto sent = TakeSent();
  ASSERT_THAT(sent, ElementsAre(Pair("App Crashed", _), Pair("App Exit", _), Pair("App Started", _),
                                Pair("App Unhandled Exception", _)));
  const Json &crash = sent.begin()->second, &exception = sent.rbegin()->second;
  EXPECT_EQ(crash["Exception Type"], "out_of_range");
  EXPECT_EQ(crash["Exception Message"], message + " [hat.png] [hat]");
  // The place in the code is told by file name alone, so no slash may occur anywhere.
  EXPECT_THAT(crash["Exception StackTrace"].AsText(), testing::MatchesRegex("[^/]+AnalyticsTest.cpp:[^/]+"));
  EXPECT_EQ(crash["App Name"], "ZimbleGooglePlay");
  // A quoted path keeps only its file name, even with blanks in it, while the bare home folder
  // turns into "/~".
  EXPECT_EQ(exception["Exception Type"], "std::runtime_error: near \"hat 2.png\" or /~");
  EXPECT_EQ(exception["Exception Message"], "Exception");
  EXPECT_EQ(GetTracked("App Unhandled Exception").size(), 1u);
}

TEST_F(AnalyticsTest, ABrokenCrashFileGoesAndIsNoFailure) {
  // In turn empty, a list instead of an object, an object without a message, and a record cut off
  // in the middle.
  const char* texts[] = {"", "[1]", R"({"type": "SIGSEGV"})", R"({"type":"SIGBUS","message":"odd","stackTr)"};
  for (const char* text : texts) {
    Files::Replace(crashFile, text);
    // After a Quit the first event starts analytics again, and that is when the crash file is
    // read.
    Facade::TrackEvent("First");
    EXPECT_THAT(std::exchange(problems, {}), ElementsAre(HasSubstr("crash file is broken")));
    EXPECT_FALSE(std::filesystem::exists(crashFile));
    Quit();
  }
  EXPECT_EQ(GetTracked("First").size(), std::size(texts));
  EXPECT_THAT(GetTracked("App Crashed"), IsEmpty());
  EXPECT_THAT(GetTracked("App Unhandled Exception"), IsEmpty());
}

TEST_F(AnalyticsTest, ACrashFileThatCannotBeReadWaitsForTheNextStartOrCrash) {
  // This file exists and can be opened, but reading from its start fails, even for root.
  std::filesystem::create_symlink("/proc/self/mem", crashFile);
  Facade::TrackEvent("First");
  EXPECT_TRUE(std::filesystem::is_symlink(crashFile));
  // The new crash has to take the link's place, so that the start after it finds one readable
  // record.
  StartThread([] { throw std::runtime_error("next"); }).join();
  Quit();
  Facade::TrackEvent("Second");
  EXPECT_EQ(GetTracked("App Crashed").size(), 1u);
}

}  // namespace
