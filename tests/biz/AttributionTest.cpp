/*
 * Checks how install data from the AppsFlyer SDK becomes link parameters, tracked events and
 * promotions, and how invites and shares are answered. NotingSdk takes the place of the SDK and
 * writes down its calls, while the tests play the SDK's answers into the wrapper's listener. What
 * the subscribers are told goes into one list, so its order is checked too. Launch installs the
 * SDK, initializes the controller and subscribes, and is needed again after each Quit, since the
 * subscriptions end with the launch.
 */
#include "biz/Facade.h"
#include "biz/attribution/AppsFlyerAnalyticsBridge.h"
#include "biz/attribution/AppsFlyerController.h"
#include "biz/sharing/ShareInviteUrlUtil.h"
#include "biz/sharing/SocialShareUtil.h"
#include "tests/biz/BizFixture.h"

using namespace Engine;
using namespace KippoBiz;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Pair;

namespace {

TEST(ConversionDataTest, ReadsTheParametersOfALink) {
  // Names are put in small letters, so "Offer" and "offer" become one entry with "A,B". Values are
  // decoded and the part after "#" is dropped. A part without "=" ends the reading, which is why
  // b=2 is missing. A link without a scheme gives nothing, even if "://" turns up in its query.
  const std::pair<const char*, UrlParameters> cases[] = {
      {"zimble://open?Offer=A&x=a+b%21&offer=B#y=1", {{"offer", "A,B"}, {"x", "a b!"}}},
      {"https://example.org/?a=1&flag&b=2", {{"a", "1"}}},
      {"/open?a=http://b", {}},
      {"https://example.org", {}},
      {"", {}}};
  for (const auto& [url, parameters] : cases)
    EXPECT_EQ(ConversionData::ParseUrlParameters(url), parameters) << url;
}

TEST(ConversionDataTest, FindsTheDeepLinkInsideTheReferrerAndLetsItWin) {
  // Three links lie inside each other: the referrer holds this one as its action, and this one
  // holds the deep link as af_dp. Each has to be escaped once more than the one around it.
  std::string oneLink = "https://b/?Code=one&from=link&af_dp=" + WebRequest::Escape("zimble://c?code=deep");
  std::string referrer = "https://a/?from=referrer&action=" + WebRequest::Escape(oneLink);
  ConversionData data(
      Json(Json::Members{{"af_status", "Non-organic"}, {"http_referrer", referrer}}).ToText());
  EXPECT_FALSE(data.IsOrganicInstall());
  // Without the referrer's other parameters only those of the innermost link remain.
  EXPECT_THAT(data.GetUrlParametersFromData(false), ElementsAre(Pair("code", "deep")));
  // The deep link's code "deep" wins over "one" from the link around it. For "from", which the
  // deep link lacks, the outer "referrer" wins over "link".
  EXPECT_THAT(data.GetUrlParametersFromData(true),
              ElementsAre(Pair("code", "deep"), Pair("from", "referrer"), Pair("action", oneLink),
                          Pair("af_dp", "zimble://c?code=deep")));
  // Data that is empty, unreadable or not an object counts as an organic install, and the status
  // is compared without regard to case.
  for (const char* json : {"{}", "<html>", "[1]", R"({"af_status": "ORGANIC"})"})
    EXPECT_TRUE(ConversionData(json).IsOrganicInstall()) << json;
}

// Writes each call that matters as one text, so a test can compare the calls and their order at
// once. Of initSDK it notes the key alone, which shows for which platform the key was picked.
struct NotingSdk final : virtual IAppsFlyerSdk {
  std::vector<std::string> Calls;

  void initSDK(std::string_view key, std::string_view, AppsFlyerListener&) override {
    Calls.emplace_back(key);
  }
  void startSDK() override { Calls.push_back("start"); }
  void anonymizeUser(bool isAnonymous) override { Calls.push_back(isAnonymous ? "anonymous" : "known"); }
  std::string getSdkVersion() override { return "1"; }
  void sendEvent(std::string_view name, const Json& values) override {
    Calls.push_back(std::string(name) + values.ToText());
  }
  void AFLog(std::string_view, std::string_view) override {}
  void setAppInviteOneLinkID(std::string_view id) override { Calls.emplace_back(id); }
  void generateUserInviteLink(const Json& parameters, AppsFlyerListener&) override {
    Calls.push_back(parameters.ToText());
  }
};

struct AttributionTest : BizFixture {
  // The campaign's name is empty on purpose, and the deep link carries the code 7 for the
  // promotion.
  static constexpr char Campaign[] =
      R"({"af_status": "Non-organic", "media_source": "fair", "campaign": "", "af_dp": "zimble://?code=7"})";
  // The same object is installed at each Launch, so its notes run on across a Quit.
  std::shared_ptr<NotingSdk> sdk = std::make_shared<NotingSdk>();
  std::vector<std::string> heard;

  AttributionTest() { Launch(); }
  void Launch() {
    IAppsFlyerSdk::Installed = sdk;
    AppsFlyerController::Initialize({"ios", "1", "android", "2"});
    Wrapper().OnConversionDataReceived.Add([this](bool isFirst, const ConversionData& data) {
      heard.push_back((isFirst ? "first " : "again ") + data.Status);
    });
    Wrapper().OnConversionDataError.Add([this](std::string_view error) { heard.emplace_back(error); });
    // Notes the value of the first parameter, which is the 7 for the campaign above.
    Promotion().OnInstallPromotionFound.Add(
        [this](const UrlParameters& found) { heard.push_back(found.at(0).second); });
    Promotion().OnInstallPromotionNone.Add([this] { heard.push_back("none"); });
  }
  static AppsFlyerWrapper& Wrapper() { return *AppsFlyerWrapper::GetInstance(); }
  static AppsFlyerController& Promotion() { return *AppsFlyerController::GetInstance(); }
};

TEST_F(AttributionTest, ACampaignIsTrackedOnceAndStaysWithTheDevice) {
  Wrapper().LoadConversionData();
  Wrapper().LoadConversionData();
  Wrapper().GetSDKListener()->onConversionDataSuccess(Campaign);
  // Goes past the hour after which a load without an answer gives up. As the answer is there
  // already, nothing more may happen.
  Run(61 * 60);
  // Two loads start the SDK only once.
  EXPECT_THAT(sdk->Calls, ElementsAre("android", "start", "anonymous"));
  EXPECT_EQ(GetTracked("AppsFlyer Raw Data").at(0)["AppsFlyer-Json"], Campaign);
  Quit();

  Launch();
  Facade::TrackEvent("Later");
  EXPECT_EQ(GetTracked("Later").at(0)["AppsFlyer-MediaSource"], "fair");
  // An empty value is left out of the event instead of being tracked as an empty text.
  EXPECT_FALSE(GetTracked("Later").at(0).Find("AppsFlyer-Campaign"));
  // Needs no answer from the SDK in this launch, because the data of the first one was kept. The
  // promotion is given out once, and the second call is told that there is none.
  Promotion().LoadInstallPromotionData();
  Promotion().LoadInstallPromotionData();
  Wrapper().LoadConversionData();
  Wrapper().GetSDKListener()->onConversionDataSuccess(Campaign);
  EXPECT_THAT(heard, ElementsAre("first Non-organic", "7", "none", "again Non-organic"));
  // Both launches got the same data, but only the first tracks it.
  EXPECT_EQ(GetTracked("AppsFlyer Attribution").size(), 1u);
}

TEST_F(AttributionTest, AfterAFailureTheTimeOutStillDeliversAnOrganicInstall) {
  Wrapper().LoadConversionData();
  Promotion().LoadInstallPromotionData();
  Wrapper().GetSDKListener()->onConversionDataFail("offline");
  // Comes after the failure and is ignored, so for the next 59 minutes nobody hears of the
  // campaign.
  Wrapper().GetSDKListener()->onConversionDataSuccess(Campaign);
  Run(59 * 60);
  EXPECT_THAT(heard, ElementsAre("offline"));
  // Brings the wait to 61 minutes. The time-out then stands in for the missing answer, and the
  // waiting promotion is told that there is none.
  Run(2 * 60);
  EXPECT_THAT(heard, ElementsAre("offline", "first Organic", "none"));
  EXPECT_TRUE(AppsFlyerWrapper::LoadCachedConversionData().value().IsOrganicInstall());
  EXPECT_THAT(GetTracked("AppsFlyer Attribution"), IsEmpty());
}

TEST_F(AttributionTest, TrackingCanBecomeAnonymousAtOnceWhileTheSdkRuns) {
  Wrapper().EnableCoppaCompliance();
  Wrapper().LoadConversionData();
  Wrapper().EnableCoppaCompliance();
  // The first wish comes before the SDK runs and causes no call ahead of its start. After the
  // start it is made anonymous once, however often that is asked.
  EXPECT_THAT(sdk->Calls, ElementsAre("android", "start", "anonymous"));
}

TEST_F(AttributionTest, ACancelledGateEndsThePromotionForGood) {
  Promotion().LoadInstallPromotionData();
  EXPECT_THAT(problems, ElementsAre(HasSubstr("Could not spawn parental gate.")));
  // Cancels from inside the event that asks for the gate, so the controller must bear an answer
  // while it is still asking.
  Promotion().OnInstallPromotionShowParentalLock.Add([] { Promotion().ParentalGateCancelled(); });
  Promotion().LoadInstallPromotionData();
  Wrapper().LoadConversionData();
  Wrapper().GetSDKListener()->onConversionDataSuccess(Campaign);
  Promotion().LoadInstallPromotionData();
  // The campaign that arrives after the cancelling does hold a code, yet the last call is told
  // that there is none.
  EXPECT_THAT(heard, ElementsAre("none", "first Non-organic", "none"));
}

TEST_F(AttributionTest, ACustomEventReachesTheSdkAsTextsAndAnalyticsOnRequest) {
  AppsFlyerAnalyticsBridge::TrackCustomEvent("Quiet", Json::Members{{"ride", "wheel"}}, false);
  AppsFlyerAnalyticsBridge::TrackCustomEvent("Loud", Json::Members{{"rounds", 3}}, true);
  // The SDK gets the number 3 as the text "3", while analytics keeps it as a number. The last
  // argument decides whether analytics gets the event at all.
  EXPECT_THAT(sdk->Calls, ElementsAre(R"(Quiet{"ride":"wheel"})", R"(Loud{"rounds":"3"})"));
  EXPECT_THAT(GetTracked("Quiet"), IsEmpty());
  EXPECT_EQ(GetTracked("Loud").at(0)["rounds"].AsInteger(), 3);
}

TEST_F(AttributionTest, WithoutAnSdkTheMocksAnswer) {
  // With no SDK installed, conversion data still comes, as an organic install. The invite link is
  // the address of the web site and a share counts as done.
  IAppsFlyerSdk::Installed = nullptr;
  Wrapper().LoadConversionData();
  Run(65);
  ShareInviteUrlUtil::GenerateShareInviteUrl("", "", "",
                                             [&](std::string_view link) { heard.emplace_back(link); });
  SocialShareUtil::SocialShare("", "", [&](bool success) { heard.push_back(success ? "shared" : "not"); });
  EXPECT_THAT(heard, ElementsAre("first Organic", Settings::Get().WebSiteUrl, "shared"));
}

TEST_F(AttributionTest, OnlyTheLastInviteIsAnsweredAndOnlyOnce) {
  auto invite = [&](std::string name, const char* oneLink) {
    ShareInviteUrlUtil::GenerateShareInviteUrl("mail", name, oneLink, [this, name](std::string_view link) {
      heard.push_back(name + ":" + std::string(link));
    });
  };
  // Asked before the SDK is started, so it is answered with an empty link.
  invite("early", "");
  Wrapper().LoadConversionData();
  sdk->Calls.clear();
  invite("a", "");
  // Takes the place of the invite before it. Its own link ID has to reach the SDK before the
  // request for the link does.
  invite("b", "one");
  // An answer does not say which invite it belongs to. The first goes to the latest invite and the
  // second finds nobody waiting.
  for (const char* link : {"link", "again"}) Wrapper().GetSDKListener()->onInviteLinkGenerated(link);
  EXPECT_THAT(sdk->Calls, ElementsAre(R"({"channel":"mail","campaign":"a"})", "one", HasSubstr("\"b\"")));
  invite("c", "");
  // A failure is an answer too: the invite gets an empty link and does not wait on.
  Wrapper().GetSDKListener()->onInviteLinkGeneratedFailure("offline");
  EXPECT_THAT(heard, ElementsAre("early:", "b:link", "c:"));
}

TEST_F(AttributionTest, OnlyTheLastShareIsAnsweredAndOnlyOnce) {
  // Keeps the listener of each share, so the test can answer them late, in any order and more than
  // once.
  struct Sheet final : virtual INativeSocialShare {
    std::vector<ShareHandler> Listeners;
    void Share(std::string_view, std::string_view, ShareHandler listener) override {
      Listeners.push_back(listener);
    }
  };
  auto sheet = std::make_shared<Sheet>();
  INativeSocialShare::Installed = sheet;
  for (const char* name : {"a", "b"})
    SocialShareUtil::SocialShare("", "", [this, name](bool) { heard.push_back(name); });
  // Answers the replaced share first and then the latest one twice. Only the first answer to the
  // latest one may be heard.
  for (size_t answer : {0, 1, 1}) sheet->Listeners.at(answer)(true);
  EXPECT_THAT(heard, ElementsAre("b"));
}

}  // namespace
