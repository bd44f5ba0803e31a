/*
 * Checks WebRequest against BundleHost, a web host inside the test process that serves a temporary
 * folder. A test first tells the host to redirect, answer or misbehave, then Finish runs world
 * frames until the request is done, and the request's results are compared with what the host
 * recorded. GetError does all of this for requests where only the error counts. The Timeout option
 * bounds the wait for a host that stays silent.
 */
#include "engine/net/WebRequest.h"

#include <gmock/gmock.h>

#include <ctime>

#include "engine/assets/LoadPace.h"
#include "engine/device/Files.h"
#include "engine/device/Folders.h"
#include "engine/frame/World.h"
#include "tests/TemporaryFolder.h"
#include "tools/bundlehost/BundleHost.h"

using namespace Engine;
using namespace std::chrono_literals;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

struct WebRequestTest : testing::Test {
  World world;
  Testing::TemporaryFolder folder;
  BundleHost host{folder.GetPath()};
  // 100,002 bytes with a zero byte near the end, so a body handled as a C string would come out
  // too short. The url is built from the host, which is declared before it.
  const std::string text = std::string(100'000, 'a') + '\0' + "z", url = host.GetUrl() + "/text";

  WebRequestTest() { Files::Replace(folder.GetPath() / "text", text); }

  // The progress of each frame.
  std::vector<float> Finish(WebRequest& request) {
    std::vector<float> progress;
    // The progress is read before each frame, so a request that is done at once gives an empty
    // list.
    for (; !request.IsDone(); world.RunFrame(0.02)) progress.push_back(request.GetProgress());
    return progress;
  }
  std::string GetError(const std::string& address, WebRequestOptions options = {}) {
    WebRequest request(address, options);
    Finish(request);
    return request.GetError();
  }
};

TEST_F(WebRequestTest, FollowsARedirectAndTakesTheSameFramesHoweverFastTheHostIs) {
  host.SetRedirect("/old", url);
  std::vector<std::vector<float>> progress;
  // At 400,000 bytes a second the text takes about a quarter of a second. The list of progress
  // values must still be equal to that of the other speed.
  for (size_t speed : {0, 400'000}) {
    host.SetBytesPerSecond(speed);
    WebRequest request(host.GetUrl() + "/old");
    progress.push_back(Finish(request));
    EXPECT_EQ(request.GetError(), "");
    EXPECT_EQ(request.GetResponseCode(), 200);
    EXPECT_EQ(request.GetProgress(), 1);
    EXPECT_TRUE(request.GetBody() == text);
  }
  EXPECT_EQ(progress[0], progress[1]);
  // The progress follows the count of frames, not the bytes that came: half of SteadyFrames makes
  // one half.
  EXPECT_EQ(progress[0].at(WebRequest::SteadyFrames / 2), 0.5f);
}

TEST_F(WebRequestTest, OnlyAWholeResponseIsASuccess) {
  EXPECT_EQ(GetError(host.GetUrl() + "/nothing"), "HTTP status 404");
  // The text is two bytes longer than this limit.
  EXPECT_EQ(GetError(url, {.MaxResponseSize = 100'000}), "The response is too long");
  // Leads back to itself, so only a limit on the number of redirects can end it.
  host.SetRedirect("/circle", "/circle");
  EXPECT_THAT(GetError(host.GetUrl() + "/circle"), HasSubstr("redirects"));
  host.SetFault(BundleHost::Fault::CutOff);
  EXPECT_THAT(GetError(url), HasSubstr("partial file"));
  host.SetFault(BundleHost::Fault::Silent);
  EXPECT_THAT(GetError(url, {.Timeout = 1s}), HasSubstr("Timeout"));
}

TEST_F(WebRequestTest, CountlessHeadersCostNothing) {
  host.SetFault(BundleHost::Fault::Wordy);
  // std::clock counts processor time, not waiting, so a slow connection does not matter here.
  const std::clock_t start = std::clock();
  // Newer versions of the library refuse so many.
  GetError(url);
  // Of the whole process, the host included. Looking at each header takes ten times as long.
  EXPECT_LT(std::clock() - start, 2 * CLOCKS_PER_SEC);
}

TEST_F(WebRequestTest, SpeaksNothingButHttpAndHttps) {
  // Cuts off everything up to the two slashes, which leaves the host, the port and the path.
  const std::string withoutScheme = url.substr(url.find("//") + 2);
  EXPECT_NE(GetError(withoutScheme), "");
  EXPECT_THAT(host.TakeRequests(), IsEmpty());
  for (const std::string& address : {std::string("file:///etc/passwd"), "ftp://" + withoutScheme}) {
    EXPECT_THAT(GetError(address), HasSubstr("Unsupported protocol"));
    // The same addresses again, now reached through a redirect from an allowed one.
    host.SetRedirect("/trap", address);
    EXPECT_THAT(GetError(host.GetUrl() + "/trap"), HasSubstr("Unsupported protocol"));
  }
}

TEST_F(WebRequestTest, PostsBytesAndTellsARefusalFromAFailure) {
  host.SetResponse("/box", 503, "full");
  const WebPost post{text, {{"content-type", "application/json"}}};
  // Nothing is expected to listen on port 1, so the second request gets no response at all.
  WebRequest refused(host.GetUrl() + "/box", post), lost("http://127.0.0.1:1/box", post);
  Finish(refused);
  Finish(lost);
  EXPECT_THAT(host.TakePosts(), testing::ElementsAre(testing::FieldsAre("/box", "application/json", text)));
  EXPECT_EQ(refused.GetBody(), "full");
  // The length of "full".
  EXPECT_THAT(refused.GetResponseHeaders(), testing::Contains(testing::Pair("Content-Length", "4")));
  // A status of 503 is still an answer of the host, so it is no network error. Only the request
  // that reached nobody is one.
  EXPECT_FALSE(refused.IsNetworkError());
  EXPECT_TRUE(lost.IsNetworkError());
}

TEST_F(WebRequestTest, ReadsShippedFilesAndNoOthers) {
  const std::filesystem::path shipped = folder.GetPath() / "shipped";
  std::filesystem::create_directory(shipped);
  Folders::SetShipped(shipped);
  Files::Replace(shipped / "tile", "picture");
  // Begins with the same characters as the shipped folder without lying in it, so comparing the
  // paths as plain text would let it through.
  Files::Replace(shipped.string() + "-not", "secret");
  // The link lies in the shipped folder but leads out of it.
  std::filesystem::create_symlink("../text", shipped / "link");
  WebRequest request("file://" + shipped.string() + "/tile");
  Finish(request);
  EXPECT_EQ(request.GetBody(), "picture");
  for (const char* rest : {"/../text", "/link", "-not", "/nothing"})
    EXPECT_NE(GetError("file://" + shipped.string() + rest), "") << rest;
}

TEST_F(WebRequestTest, WithoutAWindowItStaysOnThisMachine) {
  EXPECT_THAT(GetError("http://host.invalid/text"), HasSubstr("only this machine"));
  // No loopback address, and yet it would reach the host.
  host.SetRedirect("/away", "http://0.0.0.0" + url.substr(url.rfind(':')));
  EXPECT_NE(GetError(host.GetUrl() + "/away"), "");
}

TEST_F(WebRequestTest, TrustsNoUnknownCertificate) {
  BundleHost stranger(folder.GetPath(), BundleHost::Security::UnknownCertificate);
  EXPECT_THAT(GetError(stranger.GetUrl() + "/text"), HasSubstr("certificate"));
  // The connection is refused before the request is sent, so the host never sees its address.
  EXPECT_THAT(stranger.TakeRequests(), IsEmpty());
}

TEST_F(WebRequestTest, FromHttpsARedirectLeadsToHttpsOnly) {
  BundleHost secure(folder.GetPath(), BundleHost::Security::UnknownCertificate);
  // With this certificate the host is accepted, so the errors below come from the redirects alone.
  const WebRequestOptions options{.Certificates = secure.GetCertificate()};
  secure.SetRedirect("/old", secure.GetUrl() + "/text");
  EXPECT_EQ(GetError(secure.GetUrl() + "/old", options), "");

  secure.SetRedirect("/first", "/second");
  secure.SetRedirect("/second", url);
  WebRequest request(secure.GetUrl() + "/first", WebPost{"secret", {}}, options);
  Finish(request);
  // The post went to /first and, after a redirect from https to https, again to /second. The third
  // address is plain http: the request fails there, and the other host receives nothing.
  EXPECT_THAT(secure.TakePosts(), testing::SizeIs(2));
  EXPECT_THAT(request.GetError(), HasSubstr("Unsupported protocol"));
  EXPECT_THAT(host.TakeRequests(), IsEmpty());
}

TEST_F(WebRequestTest, NeitherFramesNorTheEndOfARequestWaitForASilentHost) {
  host.SetFault(BundleHost::Fault::Silent);
  // The host never answers, so each frame may be held up for 10 ms at most, and the hundred frames
  // take about a second.
  WebRequest steady(url, {.Timeout = 24h, .MaxHoldUp = 10ms});
  for (int frame = 0; frame < 100; ++frame, world.RunFrame(0.02)) ASSERT_FALSE(steady.IsDone());

  SetLoadPace(LoadPace::Smooth);
  // The loop below waits until the request has reached the host, so that the frames run while an
  // answer is really awaited. Both requests are destroyed unfinished when the test ends, which
  // would take up to 24 hours if their end waited for the timeout.
  WebRequest request(url, {.Timeout = 24h});
  while (host.TakeRequests().empty()) ASSERT_FALSE(request.IsDone());
  for (int frame = 0; frame < 100; ++frame, world.RunFrame(0.02)) ASSERT_FALSE(request.IsDone());
}

}  // namespace
