/*
 * Bug reports are sent to a local host that answers with a prepared response, and the tests read
 * both the body that arrived and the line the console shows afterwards. Export drives the whole
 * path, from the button to the end of the upload. The settings must point to the host before it is
 * called; without that, the upload fails, which one test uses.
 */
#include "devui/report/BugReporter.h"

#include "devui/report/AppInfo.h"
#include "devui/report/BugReporterSettings.h"
#include "engine/assets/Resources.h"
#include "engine/device/Folders.h"
#include "tests/devui/ConsoleFixture.h"
#include "tools/bundlehost/BundleHost.h"

using namespace Engine;
using namespace KippoDebug;

namespace {

struct BugReporterTest : ConsoleFixture {
  static constexpr char Path[] = "/api/1.0/support/uploadConsoleLog";

  // Presses "Export" twice, and answers with the last line.
  std::string Export() {
    ShowPage("Console");
    Tap({560, 65});
    // This second request comes while the first may still be on its way. The tests expect a single
    // post, so it must not start another upload.
    reporter.SendBugReport();
    RunUntil([&] { return !reporter.IsSendingBugReport(); });
    return GetLines().back();
  }

  BugReporter& reporter = *BugReporter::GetInstance();
  AssetHandle<BugReporterSettings> settings = Resources::Load<BugReporterSettings>("BugReporterSettings");
  BundleHost host{Folders::GetPersistent()};
};

TEST_F(BugReporterTest, TheReportArrives) {
  settings->Host = host.GetUrl();
  host.SetResponse(Path, 200, R"({"status":1})");
  reporter.OnCreateBugReport.Add([](BugReport& report) {
    report.Add("more", 1);
    // The same key again replaces the earlier value: the body ends with the frogs and holds no 1.
    report.Add("more", Json::Members{{"frogs", 3}});
  });
  // Broken UTF-8 must not spoil it.
  Log::Warning(nullptr, "a \"frog\"\nhops \xff");
  log.Take();
  EXPECT_EQ(Export(), "[Export] Upload complete");

  const auto posts = host.TakePosts();
  ASSERT_EQ(posts.size(), 1u);
  EXPECT_EQ(posts[0].Path, Path);
  EXPECT_EQ(posts[0].ContentType, "application/json");
  EXPECT_THAT(posts[0].Body,
              testing::StartsWith("{\n\"appInfo\" : {\"productInfo\":{\"productName\":\"Zimble\","
                                  "\"platform\":\"Android\",\"bundleIdentifier\":\"com."));
  EXPECT_THAT(posts[0].Body, testing::EndsWith("\"logType\":\"Warning\"}]}\n,\"more\" : {\"frogs\":3}\n}\n"));
  const Json info = Json::Parse(posts[0].Body)["appInfo"];
  EXPECT_THAT(info["dateTime"].AsText(), testing::MatchesRegex("20..-..-.. ..:..:..Z"));
  // These sizes pin the number of fields, so adding or dropping one in the report needs a change
  // here too.
  EXPECT_EQ(info["cloudBuildManifest"].Size(), 9u);
  EXPECT_NE(info["cloudBuildManifest"]["buildStartTime"].AsText(), "");
  EXPECT_EQ(info["systemInfo"].Size(), 31u);
  EXPECT_THAT(info["consoleMessages"].Elements().at(0)["message"].AsText(),
              testing::StartsWith("a \"frog\"\nhops"));
}

TEST_F(BugReporterTest, AFailedUploadSaysSo) {
  EXPECT_THAT(Export(), testing::StartsWith("[Export] Upload failed: status = "));
  EXPECT_EQ(log.Take().size(), 1u);

  settings->Host = host.GetUrl();
  // An upload counts as done with code 200 and status 1 together. The first case has the wrong
  // code, the second the wrong status, and the third is not even JSON. The error's title and
  // description are shown where the reply has them, otherwise the raw data.
  const std::tuple<int, std::string, std::string> cases[] = {
      {201, R"({"status":1})", R"(data = {"status":1})"},
      {200, R"({"status":0,"errorTitle":"Full","errorDescription":"No room"})", "error = Full: No room"},
      {500, "<html>", "data = <html>"}};
  for (const auto& [status, reply, said] : cases) {
    host.SetResponse(Path, status, reply);
    EXPECT_EQ(Export(), "[Export] Request failed: " + said);
  }
}

TEST_F(BugReporterTest, TheDumpIsForPeople) {
  // Each value stands on an indented line below its name, and there is no line break after the
  // last one.
  EXPECT_THAT(GetSystemInfoDump(),
              testing::AllOf(testing::StartsWith("System Info:\n\ndeviceType:\n\tHandheld\n"),
                             testing::HasSubstr("\ngraphicsShaderLevel:\n\t30\n"),
                             testing::EndsWith("\nsupportsVibration:\n\tFalse")));
}

}  // namespace
