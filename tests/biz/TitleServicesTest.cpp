/*
 * Checks the parents button and the promotion tile on the title screen, from the host's answers to
 * the page that a tap opens and closes. A test first sets the answers, then shows the title or
 * reloads the promotion, lets frames run, and looks at states, errors and tracked events. A
 * promotion needs three answers in a row: the list of apps, the data of the tile and its picture.
 * An open page holds music and touches, which have to come back however it goes away. Other tests
 * feed in broken, huge or missing answers and measure that no frame waits for them.
 */
#include <time.h>
#include <zlib.h>

#include "biz/Facade.h"
#include "biz/VersionDisplayUtil.h"
#include "biz/native/Native.h"
#include "biz/native/PromoWebView.h"
#include "biz/title/Button.h"
#include "biz/title/Parents.h"
#include "biz/title/ParentsOptions.h"
#include "biz/title/Promo.h"
#include "biz/title/Service.h"
#include "biz/title/ServiceOptions.h"
#include "engine/device/Preferences.h"
#include "platform/ProductInfo.h"
#include "tests/biz/BizFixture.h"
#include "touch/TouchDispatcher.h"

using namespace Engine;
using namespace KippoBiz;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::StartsWith;

namespace {

struct TitleServicesTest : BizFixture {
  static constexpr char Impression[] = "X-Promo - Impression Icon on Home Screen";
  // Pixels counted from the lower left corner of the screen. A tile of 300 by 200 reaches from
  // 1596 to 1896 and from 24 to 224, so OnTile lies within it.
  static constexpr Vector2 OnParents{100, 1100}, OnTile{1800, 100}, OnCross{1700, 1020};

  // Gives the bytes of a real PNG as a string, ready to be the body of an answer.
  static std::string MakePicture(int width, int height) {
    auto texture = Make<Texture>();
    texture->SetPixels(width, height, std::vector<Color32>(width * height));
    std::vector<uint8_t> png = texture->ToPng();
    return {png.begin(), png.end()};
  }
  // In this mode the service asks the staging host, which is set to the test's own server here.
  void AskHostForPromotion() {
    SetMode<ServiceOptions>("Staging");
    Settings::Get().PromoStagingHost = host.GetUrl();
  }
  // Sets good answers for all three steps. Called again, it repairs whatever a test has spoiled
  // since.
  void OfferPromotion() {
    AskHostForPromotion();
    LetFramesWaitForHost();
    host.SetResponse("/api/appList", 200, R"({"web_service_version": 3, "news": 1, "apps": [
        {"bundle_id": "com.kippokippo.zimble", "name": "Zimble"}, {"bundle_id": "other", "installed": true}]})");
    SetPromotion(host.GetUrl() + "/tile", "https://example.org/new");
    host.SetResponse("/tile", 200, MakePicture(300, 200));
  }
  void SetPromotion(const std::string& image, const std::string& page) {
    host.SetResponse(
        "/api/titleTile", 200,
        Json(Json::Members{{"image_url", image}, {"page_url", page}, {"promo_id", "7"}}).ToText());
  }
  void ShowTitle() {
    Start("scenes/title");
    // Two seconds, enough for the answers to come and for the buttons to slide in.
    Run(120);
  }
  void TapScreen(Vector2 point) {
    // Down and up fall into the same frame, which makes it a tap and not a hold.
    InputSystem::Get().FingerDown(1, point);
    InputSystem::Get().FingerUp(1, point);
    Run(40);
  }
  // No time passes in between, so a promotion does not grow older by it.
  void PauseAndResume() {
    world.SetPaused(true);
    world.SetPaused(false);
  }

  // The component is looked up anew at each call and must exist, so the title has to be shown
  // first.
  static Promo& ThePromo() { return *FindComponent<Promo>(); }
  static Content& Tile() { return ThePromo().GetContent(); }
  static Content& ParentsButton() { return FindComponent<Parents>()->GetContent(); }
  static bool AreTouchesOn() { return KippoTouch::TouchDispatcher::GetInstance()->IsEnabled(); }
  // All that the open page says.
  static std::string ReadPage() {
    // Stays empty when no page is open, which is how the tests see that one was closed. The bar
    // after each label lets a test look for a label as a whole.
    std::string text;
    if (const auto* page = FindComponent<PromoWebView>())
      for (const Label* label : page->GetComponentsInChildren<Label>()) text += label->GetText() + "|";
    return text;
  }
};

TEST_F(TitleServicesTest, TheParentsPageStopsMusicAndTouchesUntilItIsClosed) {
  ShowTitle();
  // No host is set, so the service switches itself off. That is not reported as a problem, as the
  // end of the test shows.
  EXPECT_EQ(Biz().GetService()->GetError(), "Url is null -> Disabling the service.");
  EXPECT_FALSE(Tile().GetSceneObject().IsActive());
  // Closes the page by its cross in the first round and by the back key in the second.
  for (bool byBackKey : {false, true}) {
    TapScreen(OnParents);
    EXPECT_THAT(ReadPage(), HasSubstr("sends nothing"));
    EXPECT_FALSE(Title().GetMusicPlayer()->IsPlaying());
    EXPECT_FALSE(AreTouchesOn());
    if (byBackKey) {
      InputSystem::Get().BackKey();
      Run(40);
    } else {
      TapScreen(OnCross);
    }
    EXPECT_EQ(ReadPage(), "");
    EXPECT_TRUE(Title().GetMusicPlayer()->IsPlaying());
    EXPECT_TRUE(AreTouchesOn());
  }
  // The back key was used up by the page and must not have asked the app to quit as well.
  EXPECT_FALSE(world.IsQuitRequested());
  EXPECT_EQ(GetTracked("For Parents - Clicked on Home Screen").size(), 2u);
  // Starting the game takes the parents button away.
  TapStartButton();
  EXPECT_FALSE(ParentsButton().GetSceneObject().IsActive());
  EXPECT_THAT(problems, IsEmpty());
}

TEST_F(TitleServicesTest, ThePagePromisesPrivacyOnlyWithoutHostsAndTakesItsAddressFromThem) {
  // Once events go to a host, the page may no longer say that the app sends nothing.
  TrackToHost();
  ShowTitle();
  TapScreen(OnParents);
  EXPECT_THAT(ReadPage(),
              testing::AllOf(HasSubstr("place to play"), testing::Not(HasSubstr("sends nothing"))));

  Settings::Get().ParentsHost = "example.org";
  // The "&" would begin a new parameter if it were not escaped, so the address has to hold
  // "a%26b".
  KippoPlatform::PlatformUtil::GetSettings<KippoPlatform::ProductInfo>()->SetAppCode("a&b");
  EXPECT_EQ(KippoPlatform::PlatformUtil::GetSettings<ParentsOptions>()->GetAppUrl(),
            "https://example.org/view?language=" + Native::GetLanguage() +
                "&platform=GooglePlay&app=a%26b&kippobiz_sdk_version=5");
}

TEST_F(TitleServicesTest, TheButtonSlidesToTheSamePlaceEachTimeAndAnswersOnlyATap) {
  ShowTitle();
  Content& content = ParentsButton();
  const Transform& button = content.GetButton().GetTransform();
  // The place to which each slide has to return, whatever interrupted the one before.
  const float rest = button.GetPosition().Y;
  content.TurnOff(true);
  Run(10);
  EXPECT_EQ(content.GetState(), ContentState::TurnOff);
  // Asked a second time on the way out, it goes at once, without another frame.
  content.TurnOff(true);
  EXPECT_FALSE(content.GetSceneObject().IsActive());
  content.TurnOn(true);
  // The slide in begins above the resting place.
  EXPECT_GT(button.GetPosition().Y, rest + 1);
  Run(20);
  // Asked again after 20 frames, it does not jump to the end, as the button still takes no taps.
  // Twelve frames later it has arrived all the same.
  content.TurnOn(true);
  EXPECT_FALSE(content.GetButton().IsEnabled());
  Run(12);
  EXPECT_EQ(content.GetState(), ContentState::On);
  EXPECT_NEAR(button.GetPosition().Y, rest, 1e-4);

  content.TurnOff(true);
  Run(5);
  const float onTheWay = button.GetPosition().Y;
  // Leaves the button standing halfway. The next slide must not take this place for its resting
  // place.
  content.StopAllAsyncTasks();
  Run(40);
  EXPECT_EQ(button.GetPosition().Y, onTheWay);
  content.TurnOn(true);
  Run(40);
  EXPECT_NEAR(button.GetPosition().Y, rest, 1e-4);

  InputSystem::Get().FingerDown(1, OnParents);
  // Held for half a second, which is too long for a tap, so no page opens.
  Run(30);
  InputSystem::Get().FingerUp(1, OnParents);
  Run(5);
  EXPECT_EQ(ReadPage(), "");
}

TEST_F(TitleServicesTest, ThePreferencesKeepBothAway) {
  OfferPromotion();
  // Each switches one of the two off. The host does offer a promotion, so only the preference
  // keeps the tile away.
  for (const char* name : {"forParents", "kippoNews"}) Preferences::SetInt(name, 0);
  ShowTitle();
  EXPECT_EQ(ThePromo().GetState(), PromoState::Complete);
  EXPECT_EQ(Tile().GetState(), ContentState::Off);
  EXPECT_EQ(ParentsButton().GetState(), ContentState::Off);
  EXPECT_THAT(GetTracked(Impression), IsEmpty());
}

TEST_F(TitleServicesTest, TheTileComesFromTheServiceAndOpensItsPage) {
  OfferPromotion();
  // Stored as JSON in Base64. The host gets it under "preferences", with "soundOn" turned into
  // "sound_on".
  Preferences::SetText("kippoBizWebClientPreferences", KippoUtils::Base64::Encode(R"({"soundOn": "Yes"})"));
  // Answers at once, from inside the request for the data. The text goes to the host as
  // "app_data".
  Facade::SetFetchAppDataDelegate([](Callback<void(Json)> done) { done("level 3"); });
  ShowTitle();

  // The list of apps is asked for first, since its answer becomes a part of the second post.
  std::vector<BundleHost::Post> posts = host.TakePosts();
  ASSERT_EQ(posts.size(), 2u);
  EXPECT_THAT(posts[0], testing::FieldsAre("/api/appList", "application/json",
                                           R"({"platform":"GooglePlay","kippobiz_sdk_version":5})"));
  const Json device = Json::Parse(posts[1].Body);
  EXPECT_EQ(device.Size(), 27u);
  EXPECT_EQ(device["preferences"].ToText(), R"({"sound_on":"Yes"})");
  EXPECT_EQ(device["platform_features"]["location _service"], "false");
  EXPECT_EQ(device["operating_system_version"], "33");
  EXPECT_EQ(device["company_name"], "Kippo Kippo");
  EXPECT_EQ(device["app_data"], "level 3");
  // The list travels as a text that itself holds JSON. The host had called this app installed, but
  // the device's own check counts, and missing fields are filled with empty texts.
  EXPECT_EQ(Json::Parse(device["apps"].AsText())[1].ToText(),
            R"({"bundle_id":"other","name":"","installed":false,"url_scheme":"","company_name":""})");

  ASSERT_EQ(Tile().GetState(), ContentState::On);
  const Camera& camera = *Tile().GetComponentInChildren<Camera>();
  Bounds picture = Tile().GetComponentInChildren<Renderer>()->GetBounds();
  // The tile keeps 24 pixels from the right and the lower edge, so the left side of a picture 300
  // wide lies at 1920 - 24 - 300 = 1596.
  EXPECT_LT((camera.SceneToScreen(picture.Min()).XY() - Vector2(1920 - 24 - 300, 24)).Length(), 0.1f);
  ASSERT_EQ(GetTracked(Impression).size(), 1u);
  EXPECT_EQ(GetTracked(Impression)[0]["promo_id"], "7");
  // Names only the apps that were found on the device, so "other" is missing.
  EXPECT_EQ(GetTracked(Impression)[0]["Installed Apps"].ToText(), R"(["Zimble"])");
  EXPECT_EQ(GetTracked(Impression)[0]["X-Promo Server Version"], 3);

  TapScreen(OnTile);
  EXPECT_THAT(ReadPage(), HasSubstr("|https://example.org/new|"));
  // A page is open already. This must not count as another click or leave a second page to be
  // closed.
  Biz().OpenPromoView();
  EXPECT_EQ(GetTracked("X-Promo - Clicks Home Screen Icon").size(), 1u);
  TapScreen(OnCross);
  EXPECT_TRUE(AreTouchesOn());
  EXPECT_THAT(problems, IsEmpty());
}

TEST_F(TitleServicesTest, WhateverGoesWrongTheTileJustStaysAway) {
  // Path, status and body of the one answer that is spoiled, then how the error begins. A shipped
  // path that climbs out of its folder with ".." fails like a download, and a picture 601 wide is
  // refused although it is a whole PNG.
  const std::tuple<std::string, int, std::string, std::string> cases[] = {
      {"/api/appList", 500, "", "Could not download config data.\n-> Response Header: {\n\t"},
      {"/api/appList", 200, R"({"apps": [)", "Could not parse config data: "},
      {"/api/titleTile", 404, "gone", "Could not download promo data."},
      {"/api/titleTile", 200, R"({"image_url": []})", "Could not parse promo data: "},
      {"/api/titleTile", 200, "null", "Could not download image: "},
      {"/api/titleTile", 200, R"({"image_url": "%streamingAssetsPath%/../app_tests"})",
       "Could not download image: "},
      {"/tile", 403, "", "Could not download image: HTTP status 403"},
      {"/tile", 200, MakePicture(300, 200).substr(0, 60), "Could not load image into texture: "},
      {"/tile", 200, MakePicture(601, 1), "Could not load image into texture: "}};
  ShowTitle();
  for (const auto& [path, status, body, error] : cases) {
    // Puts the good answers back, so that only the answer of this round is wrong.
    OfferPromotion();
    host.SetResponse(path, status, body);
    Biz().ReloadPromoContent(true);
    Run(70);
    // Joined because the service tells of a failed list or tile data and the promo of what comes
    // later.
    EXPECT_THAT(Biz().GetService()->GetError() + ThePromo().GetError(), StartsWith(error));
    EXPECT_FALSE(Tile().GetSceneObject().IsActive()) << error;
  }
  OfferPromotion();
  // All answers are good now, but a tile without a page behind it must stay away too.
  Biz().GetNative()->PromoWebViewError = "There is no page.";
  Biz().ReloadPromoContent(true);
  Run(70);
  EXPECT_EQ(ThePromo().GetError(), "There is no page.");
  EXPECT_FALSE(Tile().GetSceneObject().IsActive());
  EXPECT_THAT(problems, IsEmpty());
}

// Builds one PNG chunk from a text that begins with the four letters of its type. The length in
// front leaves these letters out, while the checksum covers them, so "IEND" alone gives a length
// of 0.
std::string MakePngChunk(const std::string& typeAndData) {
  auto number = [](uLong value) {
    std::string bytes;
    // Highest byte first, as PNG wants it: 300 becomes 0, 0, 1, 44.
    for (int shift = 24; shift >= 0; shift -= 8) bytes += static_cast<char>(value >> shift);
    return bytes;
  };
  const auto* bytes = reinterpret_cast<const Bytef*>(typeAndData.data());
  return number(typeAndData.size() - 4) + typeAndData +
         number(crc32(0, bytes, static_cast<uInt>(typeAndData.size())));
}

// 8 MB of zeros as a part of a packed stream, which may be repeated.
std::string PackZeros(int flush) {
  // Zeros shrink to about a thousandth, some 8,000 bytes, so a hundredth is ample room and a
  // single call of deflate can write it all.
  std::string zeros(8'000'000, '\0'), packed(zeros.size() / 100, '\0');
  z_stream packer{};
  deflateInit(&packer, Z_BEST_COMPRESSION);
  packer.next_in = reinterpret_cast<Bytef*>(zeros.data());
  packer.avail_in = static_cast<uInt>(zeros.size());
  packer.next_out = reinterpret_cast<Bytef*>(packed.data());
  packer.avail_out = static_cast<uInt>(packed.size());
  // Z_FINISH ends the stream. Z_FULL_FLUSH ends on a whole byte and forgets what came before,
  // which is what lets the piece be repeated within one stream.
  deflate(&packer, flush);
  packed.resize(packer.total_out);
  deflateEnd(&packer);
  return packed;
}

// The signature takes 8 bytes and the header chunk 25: a length of 4, a type of 4, 13 of data and
// a checksum of 4.
constexpr size_t EndOfPngHeader = 33;

// Adds whole copies only and never goes beyond size: a text of 3 with a size of 10 gives 9. The
// text must not be empty, or the loop would not end.
std::string Repeat(const std::string& text, size_t size) {
  std::string all;
  while (all.size() + text.size() <= size) all += text;
  return all;
}

// These two are as long as the limit lets through, and unpack to a thousand times that.
std::string FillWithTexts(std::string png) {
  // The data begins with the keyword "k", the zero that ends it and a zero for the method of
  // packing. The length is given because the string would otherwise end at the first zero.
  const std::string text = MakePngChunk("zTXt" + std::string("k\0\0", 3) + PackZeros(Z_FINISH));
  // Takes just the room that the picture itself leaves below the limit, so the answer is not
  // refused for its size.
  return png.insert(EndOfPngHeader,
                    Repeat(text, Settings::Get().RequestOptions.MaxResponseSize - png.size()));
}
std::string FillWithRows(const std::string& png) {
  // The two bytes that open a packed stream may occur only once, so they are put in front and cut
  // from the repeated piece. The 100 bytes cover all the rest: 33 + 12 + 2 + 12 = 59.
  constexpr size_t StreamHeader = 2, OtherChunks = 100;
  const std::string rows = PackZeros(Z_FULL_FLUSH);
  return png.substr(0, EndOfPngHeader) +
         MakePngChunk("IDAT" + rows.substr(0, StreamHeader) +
                      Repeat(rows.substr(StreamHeader),
                             Settings::Get().RequestOptions.MaxResponseSize - OtherChunks)) +
         MakePngChunk("IEND");
}

TEST_F(TitleServicesTest, NoAnswerHoldsUpAFrame) {
  // On an idle machine it takes an eighth of this. A full answer that was read would take ten times as long.
#if defined(__SANITIZE_ADDRESS__) || defined(__SANITIZE_THREAD__)
  constexpr double MaxSeconds = 5;
#else
  constexpr double MaxSeconds = 0.3;
#endif
  // Joins pieces until the size is reached and drops the last comma, which JSON does not allow.
  auto fill = [](size_t size, auto makeNext) {
    std::string text;
    for (int i = 0; text.size() < size; ++i) text += makeNext(i);
    text.pop_back();
    return text;
  };
  const auto makeApp = [](int) { return "{},"; };
  const auto makeKey = [](int i) { return Format("\"k{0}\":0,", i); };
  constexpr char TooLong[] = "Could not download config data.";
  // The short answers are read in full, the long ones are refused for their length before anybody
  // parses them.
  constexpr size_t Short = 32'000, Long = 2'000'000;
  // The error is what the service or the promo has to say at the end. Where it is empty, the tile
  // must appear in spite of the odd answer.
  const std::tuple<std::string, std::string, std::string> cases[] = {
      {"/api/appList", "{\"apps\":[" + fill(Short, makeApp) + "]}", ""},
      {"/api/appList", "{\"apps\":[" + fill(Long, makeApp) + "]}", TooLong},
      {"/api/appList", "{" + fill(Short, makeKey) + "}", ""},
      {"/api/titleTile", "{" + fill(Short, makeKey) + "}", "Could not download image: "},
      {"/api/appList", "{" + fill(Long, makeKey) + "}", TooLong},
      {"/tile", FillWithTexts(MakePicture(300, 200)), ""},
      {"/tile", FillWithRows(MakePicture(300, 200)), ""}};
  ShowTitle();
  // It opens the app's archive, which takes a moment of its own.
  Settings::Get();
  // Of this thread alone, so that a busy machine does not count.
  auto getTime = [] {
    timespec time;
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) * 1e-9;
  };
  for (const auto& [path, body, error] : cases) {
    OfferPromotion();
    host.SetResponse(path, 200, body);
    Biz().ReloadPromoContent(true);
    double longest = 0;
    // Each frame is timed by itself, since one slow frame would not show in the sum of 70.
    for (int frame = 0; frame < 70; ++frame) {
      const double start = getTime();
      Run(1);
      longest = std::max(longest, getTime() - start);
    }
    EXPECT_LT(longest, MaxSeconds) << path << " " << body.substr(0, 20);
    EXPECT_THAT(Biz().GetService()->GetError() + ThePromo().GetError(), StartsWith(error));
    // Shows that the quick frames did not come from giving up: the tile is there whenever no error
    // is expected.
    EXPECT_EQ(Tile().GetSceneObject().IsActive(), error.empty());
  }
}

TEST_F(TitleServicesTest, NoFrameWaitsForASilentHost) {
  host.SetFault(BundleHost::Fault::Silent);
  ShowTitle();
  // Set after the title has come up, so the reload below is what makes the first request to the
  // host.
  AskHostForPromotion();
  Biz().ReloadPromoContent(true);
  // Had one of these frames waited for the answer, the request would have run out and the service
  // would have left its loading state.
  Run(2 * WebRequest::SteadyFrames);
  EXPECT_EQ(Biz().GetService()->GetState(), ServiceState::Loading)
      << "A frame waited until the request gave up.";
  EXPECT_FALSE(Tile().GetSceneObject().IsActive());
  EXPECT_TRUE(AreTouchesOn() && Title().GetMusicPlayer()->IsPlaying());
  EXPECT_THAT(problems, IsEmpty());
}

TEST_F(TitleServicesTest, ThePictureMayShipWithTheAppAndTheListOfAppsMayBeMissing) {
  ShowTitle();
  OfferPromotion();
  // Without a list of apps the promotion goes on and does not fail.
  host.SetResponse("/api/appList", 200, "null");
  // Changed only after the title has been loaded. From here on "%streamingAssetsPath%" stands for
  // the test's own folder.
  Folders::SetShipped(ownFiles.GetPath());
  Files::Replace(ownFiles.GetPath() / "own.png", MakePicture(200, 200));
  SetPromotion("%streamingAssetsPath%/own.png", "");
  Biz().ReloadPromoContent(true);
  Run(120);
  ASSERT_EQ(Tile().GetState(), ContentState::On);
  // The empty address means that there is nothing to open, so the tap must not switch touches off.
  TapScreen(OnTile);
  EXPECT_TRUE(AreTouchesOn()) << "It has no page.";
}

TEST_F(TitleServicesTest, APromotionIsUsedForTwoMinutesAndNeverChangesBehindAnOpenPage) {
  OfferPromotion();
  ShowTitle();
  // Throws away the posts of the first load, so the next check sees only new ones.
  host.TakePosts();
  PauseAndResume();
  Run(100);
  // The tile is shown and counted a second time after the pause, but from the promotion that is
  // already there.
  EXPECT_EQ(GetTracked(Impression).size(), 2u);
  EXPECT_THAT(host.TakePosts(), IsEmpty());
  // Time in the background counts too.
  world.SetPaused(true);
  // Two minutes make the promotion too old, so on return both the list and the tile are asked for
  // again.
  world.PassTime(120);
  world.SetPaused(false);
  Run(100);
  EXPECT_EQ(host.TakePosts().size(), 2u);

  TapScreen(OnTile);
  PauseAndResume();
  Run(100);
  // Behind the open page the tile stays as it is and nothing new is asked for.
  EXPECT_EQ(Tile().GetState(), ContentState::On);
  EXPECT_FALSE(AreTouchesOn());
  EXPECT_THAT(host.TakePosts(), IsEmpty());
  TapScreen(OnCross);
  // What comes while the title is leaving is not shown.
  Facade::OnSceneWillDisappear(true);
  Run(100);
  // The host was asked once more after the page had closed, and the promotion is complete, but the
  // tile stays off.
  EXPECT_EQ(host.TakePosts().size(), 2u);
  EXPECT_EQ(ThePromo().GetState(), PromoState::Complete);
  EXPECT_EQ(Tile().GetState(), ContentState::Off);
}

TEST_F(TitleServicesTest, NoMessageOfTheWebViewAndNoLackOfOneLeavesTouchesOff) {
  ShowTitle();
  // Tells of a page that was never opened, so there is nothing to give back and touches must stay
  // on.
  Biz().InvokeOnWebViewDidDisappear("");
  EXPECT_TRUE(AreTouchesOn());

  TapScreen(OnParents);
  // The page goes without telling anybody that it closes. The next resume has to notice this and
  // bring back touches and music.
  Destroy(&FindComponent<PromoWebView>()->GetSceneObject());
  Run(1);
  PauseAndResume();
  EXPECT_TRUE(AreTouchesOn() && Title().GetMusicPlayer()->IsPlaying());

  // Switched off before the page opens. Closing must bring back the state it found and not simply
  // switch touches on. The cross still works, as it does not depend on the dispatcher.
  KippoTouch::TouchDispatcher::GetInstance()->SetEnabled(false);
  Biz().OpenParentsView();
  Run(40);
  TapScreen(OnCross);
  EXPECT_EQ(ReadPage(), "");
  EXPECT_FALSE(AreTouchesOn()) << "Somebody else had switched them off.";
}

TEST_F(TitleServicesTest, ThreeFingersForThreeSecondsShowTheVersionOnce) {
  ShowTitle();
  const auto& overlay = *FindComponent<VersionDisplayUtil>();
  EXPECT_THAT(overlay.GetVersionText(), StartsWith("1.0.1 (GooglePlay) built with "));
  // Three seconds are 180 frames. Two fingers do not count however long they stay, and two holds
  // of 170 frames must not add up. The hold of 600 frames would be enough for three times but
  // shows the version once.
  const std::tuple<int, int, bool> holds[] = {
      {2, 200, false}, {3, 170, false}, {3, 170, false}, {3, 600, true}};
  for (auto [fingers, frames, shows] : holds) {
    for (int finger = 0; finger < fingers; ++finger) InputSystem::Get().FingerDown(finger, {300, 700});
    Run(frames);
    for (int finger = 0; finger < fingers; ++finger) InputSystem::Get().FingerUp(finger, {300, 700});
    Run(2);
    EXPECT_EQ(overlay.IsDisplayed(), shows) << fingers << " for " << frames;
  }
  // A little more than three seconds, after which the text goes by itself.
  Run(190);
  EXPECT_FALSE(overlay.IsDisplayed());
  EXPECT_EQ(GetTracked("Display Version").size(), 1u);
}

}  // namespace
