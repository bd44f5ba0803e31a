/*
 * Checks two requests: one tells whether the present network may be used for downloads, the other
 * whether a bundle is available on demand. The first is already done when it is constructed; the
 * second stays open until a frame, an answer with its id or Dispose ends it. ResourceQueryCallback
 * is static, so the id is all that leads an answer to its query.
 */
#include "engine/device/Network.h"
#include "project/InternetReachabilityRequest.h"
#include "project/ResourceQueryRequest.h"
#include "tests/content/ContentFixture.h"

using namespace Engine;
using namespace KippoApp::Project;

namespace {

struct Host final : Component {};

struct NetworkWaitsTest : ContentFixture {
  Component* host = &SceneObject::Create("Host").AddComponent<Host>();
};

TEST_F(NetworkWaitsTest, DownloadsNeedTheNetworkThatTheParentsAllow) {
  struct Case {
    NetworkReachability Network;
    // Empty means that the choice was never stored, which has to act like true.
    std::optional<bool> IsWiFiOnly;
    ProjectNavigatorError Error;
  };
  using enum ProjectNavigatorError;
  for (const Case& c : std::initializer_list<Case>{{NetworkReachability::Wifi, true, None},
                                                   {NetworkReachability::Carrier, {}, OdrErrorNoWiFi},
                                                   {NetworkReachability::Carrier, true, OdrErrorNoWiFi},
                                                   {NetworkReachability::Carrier, false, None},
                                                   {NetworkReachability::None, true, OdrErrorNoInternet},
                                                   {NetworkReachability::None, false, OdrErrorNoInternet}}) {
    // Otherwise the choice of the case before would stand in for the empty one.
    Preferences::DeleteAll();
    if (c.IsWiFiOnly) InternetReachabilityRequest::SetDownloadViaWiFiOnly(*c.IsWiFiOnly);
    Network::SetReachability(c.Network);
    InternetReachabilityRequest request(host);
    EXPECT_TRUE(request.IsDone());
    EXPECT_EQ(request.GetError(), c.Error);
    EXPECT_EQ(request.IsInternetReachable(), c.Error == None);
  }
  // Without a host the request is done at once, says no and reports one problem.
  InternetReachabilityRequest orphan(nullptr);
  EXPECT_TRUE(orphan.IsDone());
  EXPECT_FALSE(orphan.IsInternetReachable());
  EXPECT_EQ(problems.size(), 1u);
}

TEST_F(NetworkWaitsTest, NobodyFetchesBundlesOnDemandHere) {
  ResourceQueryRequest query(host, {"park"});
  EXPECT_FALSE(query.IsDone());
  world.RunFrame(0);
  EXPECT_TRUE(query.IsDone());
  EXPECT_FALSE(query.IsResourceAvailable());
}

TEST_F(NetworkWaitsTest, AnswersReachTheirQueryAlone) {
  ResourceQueryRequest query(host, {"park"}), other(host, {"farm"});
  // An id that no query has is passed over.
  ResourceQueryRequest::ResourceQueryCallback(-5, true);
  EXPECT_FALSE(query.IsDone());
  ResourceQueryRequest::ResourceQueryCallback(query.GetQueryId(), true);
  EXPECT_TRUE(query.IsResourceAvailable());
  EXPECT_FALSE(other.IsDone());
  other.Dispose();
  EXPECT_TRUE(other.IsDone());
  ResourceQueryRequest::ResourceQueryCallback(other.GetQueryId(), true);
  EXPECT_FALSE(other.IsResourceAvailable()) << "nobody waits for it any more";
}

}  // namespace
