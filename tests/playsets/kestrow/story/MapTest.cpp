/*
 * Deals hosts and destinations on the map, lets the hosts come up and checks what a tap or a pause
 * does at each stage. The scene controller goes on to Ready while each host has a state of its
 * own, and touches are switched on only once the map is ready and not paused. Hosts are reached
 * through the index of their spot, which is also the order in which they appear. The tests
 * therefore first wait until host 0 appears and time everything from there.
 */
#include <set>

#include "engine/scene/Transform.h"
#include "playsets/kestrow/story/map/DestinationController.h"
#include "playsets/kestrow/story/map/HostController.h"
#include "playsets/kestrow/story/map/SceneController.h"
#include "tests/playsets/kestrow/KestrowFixture.h"
#include "touch/TouchDispatcher.h"

namespace Kestrow::Testing {

using Map::HostState;
using Map::SceneState;

struct KestrowMapTest : KestrowFixture {
  KestrowMapTest() {
    BuildScene("map");
    RunFrames();
  }
  Map::SceneController& Scene() { return Get<Map::SceneController>(); }
  std::vector<Map::DestinationController*> Spots() {
    return At().GetComponentsInChildren<Map::DestinationController>();
  }
  Map::HostController& Host(size_t spot) {
    // An index beyond the spots throws, thanks to at, instead of reading past the end.
    return *Spots().at(spot)->GetComponentInChildren<Map::HostController>();
  }
  static bool IsTouchOn() { return KippoTouch::TouchDispatcher::GetInstance()->IsEnabled(); }
};

TEST_F(KestrowMapTest, EveryDealShowsThreeHostsAtThreeDestinationsAndAllComeUp) {
  std::set<std::string> everSeen;
  for (int deal = 0; deal < 30; ++deal) {
    // Ends what the deal before has started, so that its tasks do not run on into the new one.
    Scene().StopAllTasks();
    Scene().OnStart();
    std::set<std::string> seen;
    for (Map::DestinationController* spot : Spots()) {
      auto locations = spot->GetComponentsInChildren<Map::Location>();
      auto hosts = spot->GetComponentsInChildren<Map::HostController>();
      ASSERT_TRUE(locations.size() == 1 && hosts.size() == 1);
      // Names of places and hosts share one set: three of each make 6, and a name dealt twice
      // would make it fewer.
      seen.insert({locations[0]->GetName(), hosts[0]->GetName()});
    }
    EXPECT_EQ(seen.size(), 6u);
    // merge moves the names that are new out of seen, so the size of seen has to be checked
    // before.
    everSeen.merge(seen);
  }
  EXPECT_EQ(everSeen.size(), 9u);
}

TEST_F(KestrowMapTest, HostsAppearOneByOneAndOnlyTheFirstTapAfterThatCounts) {
  RunUntil([&] { return Host(0).GetState() == HostState::Appear; });
  Wait(0.5f);
  // Half a second after the first host the second is on its way and the third has not begun, which
  // shows the delay between them.
  EXPECT_EQ(Host(1).GetState(), HostState::Appear);
  EXPECT_EQ(Host(2).GetState(), HostState::Empty);
  EXPECT_FALSE(IsTouchOn());
  Wait(1.3f);
  EXPECT_EQ(Scene().GetState(), SceneState::Ready);
  EXPECT_EQ(Host(2).GetState(), HostState::Idle);

  // The order counts: spot 2 is tapped first, so the tap on spot 0 has to be ignored.
  for (size_t spot : {2, 0}) Tap(Host(spot).GetTransform().GetPosition().XY());
  EXPECT_EQ(Story().GetCharacter(), Spots()[2]->GetCharacterType());
  EXPECT_EQ(Story().GetLocation(), Spots()[2]->GetLocationType());
  EXPECT_EQ(Host(2).GetState(), HostState::Selected);
  EXPECT_EQ(Host(0).GetState(), HostState::Idle);
}

TEST_F(KestrowMapTest, APauseHoldsTheAnimationsAndTouchComesBackOnlyWhenTheMapIsReady) {
  RunUntil([&] { return Host(0).GetState() == HostState::Appear; });
  // A pause that ends while hosts are still coming up must not switch touches on early.
  Scene().SetPaused(true);
  Scene().SetPaused(false);
  EXPECT_FALSE(IsTouchOn());

  Scene().SetPaused(true);
  Wait(2);
  // The scene's own timing runs on during a pause, but the host's animation stands still. Touches
  // stay off until the pause ends, although the map is ready.
  EXPECT_EQ(Scene().GetState(), SceneState::Ready);
  EXPECT_EQ(Host(0).GetState(), HostState::Appear);
  EXPECT_FALSE(IsTouchOn());
  Scene().SetPaused(false);
  Wait(1);
  EXPECT_EQ(Host(0).GetState(), HostState::Idle);
  EXPECT_TRUE(IsTouchOn());
}

}  // namespace Kestrow::Testing
