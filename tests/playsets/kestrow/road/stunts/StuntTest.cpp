/*
 * Drives over contraptions and past creatures and checks how fast or high the vehicle gets, or
 * when the thing reacts. Start puts the thing a given distance from the vehicle, and DriveTo goes
 * to a place and answers the peaks on the way. Both hide the fixture's functions of the same name,
 * so the tests here get these. Where a thing must react once for each pass, the vehicle is first
 * taken away and then brought back.
 */
#include "engine/particles/ParticleEmitter.h"
#include "engine/sound/AudioSource.h"
#include "playsets/kestrow/road/creatures/Bystander.h"
#include "tests/playsets/kestrow/road/RoadsideFixture.h"

namespace Kestrow::Driving {
namespace {

using namespace Engine;

struct StuntTest : RoadsideFixture {
  // The vehicle stands at x = 30, and the thing so far to the right of it.
  void Start(const std::string& thing, int distance) {
    RoadsideFixture::Start(thing, {static_cast<float>(30 + distance), 0});
  }
  float X() const { return Vehicle().GetPosition().X; }

  // Peaks of one drive. Height starts at 0, so a vehicle that stays below that is reported as 0.
  struct Records {
    float Speed = 0, Height = 0;
  };
  // The sign of gas is also the direction, and it must not be 0 or the end is never reached. With
  // x = 15 and gas -1, a vehicle at 14 gives (14 - 15) * -1 = 1 and stops the run. The gas stays
  // on afterwards, so the next call takes over a moving vehicle.
  Records DriveTo(float x, float gas) {
    Records records;
    Motor().Gas(gas);
    RunUntil([&] {
      records.Speed = std::max(records.Speed, std::abs(Speed()));
      records.Height = std::max(records.Height, Vehicle().GetPosition().Y);
      return (X() - x) * gas > 0;
    });
    return records;
  }
};

TEST_F(StuntTest, RampsThrowTheVehicleFromBothSides) {
  Start("stunts/jump", 6);
  EXPECT_GT(DriveTo(60, 1).Height, 2.2f);
  EXPECT_GT(DriveTo(15, -1).Height, 2.2f);
}

TEST_F(StuntTest, ABoostStripPushesOnlyItsOwnWay) {
  Start("stunts/boost", 30);
  // The strip is at 60. This is the speed reached without it, against which both passes are
  // measured.
  float top = DriveTo(56, 1).Speed;
  EXPECT_GT(DriveTo(95, 1).Speed, top + 3);
  // A drive of its own for turning round: Speed records its size without a sign, so the boosted
  // speed to the right would otherwise count in the next record.
  DriveTo(65, -1);
  EXPECT_LT(DriveTo(40, -1).Speed, top + 0.5f);
}

TEST_F(StuntTest, TheAirbagGivesWayAndThrowsBack) {
  Start("stunts/airbag", 20);
  // Drops the vehicle from a height of 4 onto the middle of the airbag.
  Vehicle().SetPosition({50, 4});
  const Transform& pillow = At("Thing/Pillows/Pillow/Art").GetTransform();
  RunFrames();
  EXPECT_NEAR(pillow.GetLocalScale().Y, 1, 0.01f);
  // The pillow has to get flatter and wider at once, then throw the vehicle above 1.2 again.
  RunUntil([&] { return pillow.GetLocalScale().Y < 0.8f; });
  EXPECT_GT(pillow.GetLocalScale().X, 1.1f);
  EXPECT_EQ(CountPlaying("airbag"), 1);
  RunUntil([&] { return Vehicle().GetPosition().Y > 1.2f; });
}

TEST_F(StuntTest, TheLaunchBoxThrowsAVehicleOnceEachTimeItArrives) {
  Start("stunts/launch-box", 20);
  for (int round = 0; round < 2; ++round) {
    // Takes the vehicle off the box for a moment, so that parking at 50 is a new arrival.
    ParkAt(40);
    Wait(0.1f);
    ParkAt(50);
    RunUntil([&] { return Vehicle().GetPosition().Y > 1.2f; });
    Wait(4);
    // Four seconds later the vehicle is down again and not thrown a second time, though it still
    // stands there. The platform has gone back to 0 for the next round.
    EXPECT_LT(Vehicle().GetPosition().Y, 0.1f);
    EXPECT_NEAR(At("Thing/Platform").GetTransform().GetPosition().Y, 0, 0.02f);
  }
}

TEST_F(StuntTest, FireworksGoOffAheadOnceForEachPass) {
  Start("stunts/fireworks", 30);
  const auto& rockets = Get<ParticleEmitter>("Thing/Rockets");
  for (float gas : {1.0f, -1.0f}) {
    Motor().Gas(gas);
    RunUntil([&] { return rockets.IsPlaying(); });
    // Distance over signed speed is the time left to the fireworks. From the right both are
    // negative: at 71 with a speed of -15 it is -11 / -15 = 0.73 seconds.
    EXPECT_NEAR((60 - X()) / Speed(), 0.73f, 0.04f);
    Wait(0.3f);
    // A restart would put the emitter's time back to 0, and it would then be behind the 0.3
    // seconds that have passed.
    EXPECT_GT(rockets.GetTime(), 0.25f) << "it started again";
    // Goes on to 90 or back to 30, so the next pass has a run-up from the other side.
    DriveTo(60 + 30 * gas, gas);
  }
}

// At full speed a tree is out of view soon after the vehicle has passed it.
TEST_F(StuntTest, AnAutumnTreeShedsLeavesWhileAFastVehicleIsStillOnItsWay) {
  Start("creatures/autumn-tree", 30);
  const auto& leaves = Get<ParticleEmitter>("Thing/LooseLeaves");
  Motor().Gas(1);
  RunUntil([&] { return leaves.GetCount() > 0; });
  // At the first leaf the vehicle must still need more than 0.4 seconds to reach the tree.
  EXPECT_GT((60 - X()) / Speed(), 0.4f);
}

// Also from a standstill right in front of it, or on it.
TEST_F(StuntTest, NoContraptionTrapsAnyVehicle) {
  for (const char* thing : {"stunts/jump", "stunts/airbag", "stunts/launch-box"}) {
    Start(thing, 30);
    for (int type = 1; type <= 20; ++type) {
      Story().SetVehicle(static_cast<VehicleType>(type));
      RunFrames(2);
      Motor().SetTouchEnabled(false);
      // With the thing at 60, the starts are well before it, close to its left side and beyond its
      // middle.
      for (Vector2 position : {Vector2(46, 0.05f), Vector2(55.3f, 1), Vector2(68, 1)}) {
        SCOPED_TRACE(Format("{0}, vehicle {1}, from {2}", thing, type, position.X));
        Vehicle().SetPosition(position);
        Scene().GetCamera().UpdatePosition(false);
        // A drive that throws ends the test, and the trace names the thing, the vehicle and the
        // start.
        ASSERT_NO_THROW(DriveTo(75, 1));
      }
    }
    Destroy(&At());
    RunFrames();
  }
}

TEST_F(StuntTest, ACloudMonsterAnswersOnceUntilTheVehicleHasLeft) {
  using State = Interactive::CloudMonster::State;
  Start("creatures/cloud-monster", 1);
  const auto& monster = Get<Interactive::CloudMonster>("Thing");
  EXPECT_EQ(monster.GetCurrentState(), State::Hit);
  Wait(1.5f);
  // The vehicle has not moved, and still the monster has calmed down: staying near does not set it
  // off again.
  EXPECT_EQ(monster.GetCurrentState(), State::Standing);
  for (float x : {25.0f, 30.0f}) {
    Vehicle().SetPosition({x, 0.02f});
    // Frames at 25 as well as at 30, so that the leaving is noticed before the return.
    RunFrames(2);
  }
  EXPECT_EQ(monster.GetCurrentState(), State::Hit);
}

TEST_F(StuntTest, ThePopOfABalloonOutlastsItAndLeavesNothing) {
  Start("creatures/balloon", 20);
  At("Thing").GetTransform().SetPosition({27.5f, 0});
  // Counted before the taps. The pop needs a source that outlives the balloon, and that must be
  // gone as well in the end.
  size_t sources = FindComponents<AudioSource>(true).size();
  Tap({27.5f, 1.3f});
  EXPECT_TRUE(At().FindChild("Thing"));
  Tap({27.5f, 1.3f});
  EXPECT_FALSE(At().FindChild("Thing"));
  Wait(0.3f);
  EXPECT_EQ(CountPlaying("balloon-pop"), 1);
  Wait(1);
  EXPECT_EQ(FindComponents<AudioSource>(true).size(), sources);
}

}  // namespace
}  // namespace Kestrow::Driving
