/*
 * Tries the vehicles on hills, in falls, under a finger and under the autopilot. What must hold
 * for every type goes through ForEachVehicle, which swaps the vehicle and repeats the test with
 * both physics steps. The other tests take the vehicle the fixture gives them. Many set position
 * and speed by hand to reach a situation quickly, then let time run so that the physics can
 * answer.
 */
#include "engine/frame/Clock.h"
#include "engine/sound/AudioSource.h"
#include "tests/playsets/kestrow/driving/DrivingFixture.h"

namespace Kestrow::Driving {
namespace {

using namespace Engine;

struct VehicleTest : DrivingFixture {
  // At both lengths of the physics step.
  template <class Test>
  void ForEachVehicle(const Test& test) {
    // SetVehicle replaces the vehicle, so a test must ask for Vehicle() and its parts afresh and
    // keep no reference from an earlier round. It begins 1.2 seconds after the change.
    for (float step : {0.02f, 1.0f / 30})
      for (auto [name, type] : EnumNames<VehicleType>::Values) {
        if (type == VehicleType::Unknown) continue;
        SCOPED_TRACE(testing::Message() << name << " at " << step);
        Time::SetFixedStep(step);
        Story().SetVehicle(type);
        Wait(1.2f);
        test();
      }
  }
  // Runs frames until the condition holds or the time is up, and tells which. The condition is
  // asked before the first frame and once more at the end, so success in the very last frame
  // counts.
  template <class Condition>
  bool Within(float seconds, const Condition& condition) {
    for (float end = Time::GetTime() + seconds; !condition() && Time::GetTime() < end;) RunFrames();
    return condition();
  }
};

TEST_F(VehicleTest, EachClimbsThirtyDegreesFromRestAndIsParkedBeyond) {
  // The straight part climbs from 0.55 to 5.2 between 5 and 13. That is 4.65 / 8 = 0.58, or about
  // thirty degrees, and the points around it round off both ends.
  StartDriving("[[-20, 0], [3, 0], [4, 0.15], [5, 0.55], [13, 5.2], [14, 5.6], [15, 5.75], [220, 5.75]]");
  ForEachVehicle([&] {
    Press(Sky(0.99f));
    EXPECT_TRUE(Within(12, [&] { return Vehicle().GetPosition().X > 45; }));
    EXPECT_GT(Speed(), 0.9f * Vehicle().GetMaxWheelSpeed());
    auto& pilot = *Vehicle().GetComponent<AutoPilot>();
    // The finger still asks for full gas here, and the autopilot must park the vehicle all the
    // same.
    pilot.DriveTo({55, 0});
    EXPECT_TRUE(Within(10, [&] { return pilot.IsDriveToComplete(); })) << Vehicle().GetPosition().X;
    EXPECT_NEAR(Vehicle().GetPosition().X, 55, 0.2);
    Release(Sky(0.99f));
    pilot.Disable();
  });
}

// The hill is as steep as any on the road. The finger is but a third of the way out from the middle.
TEST_F(VehicleTest, EachGetsUpTheSteepestHillUnderAGentleFinger) {
  StartDriving("[[-20, 0], [3, 0], [18, 4.95], [220, 4.95]]");
  ForEachVehicle([&] {
    // Starts on the slope without a run-up. The road there is at (8 - 3) * 0.33 = 1.65.
    Vehicle().SetPosition({8, 1.7f});
    Press(Sky(0.68f));
    EXPECT_TRUE(Within(40, [&] { return Vehicle().GetPosition().X > 16; })) << Vehicle().GetPosition().X;
    Release(Sky(0.68f));
  });
}

TEST_F(VehicleTest, EachComesDownOnItsWheels) {
  StartDriving();
  ForEachVehicle([&] {
    // Dropped once on its back and once just past its side.
    for (float angle : {180.0f, 95.0f}) {
      Vehicle().SetPosition({50, 2});
      Vehicle().GetTransform().SetAngle(angle);
      Scene().GetCamera().UpdatePosition(false);
      SetVelocity({3, -10});
      Wait(3.5f);
      EXPECT_LT(Tilt(), 5);
      for (const VehicleWheel& wheel : Vehicle().GetWheels()) EXPECT_LT(wheel.GetRoadAltitude(), 0.03);
    }
  });
}

TEST_F(VehicleTest, FollowsAFingerWithoutRingingAndIsLetGoNoFasterThanTen) {
  StartDriving();
  Vehicle().SetPosition({50, 0});
  Wait(1);
  Press(Middle());
  Move(Middle() + Vector2(0, 1));
  Wait(3);
  float height = Vehicle().GetPosition().Y;
  EXPECT_GT(height, 1);
  // After three seconds the height must have settled. Half a second of frames would show any
  // swinging that is left.
  for (int i = 0; i < 30; ++i) {
    RunFrames();
    EXPECT_NEAR(Vehicle().GetPosition().Y, height, 0.05);
    EXPECT_LE(Vehicle().GetBounds().Max().Y, View().Max().Y + 0.05f);
  }
  Move(Sky(1));
  // Far above the limit, so that letting go has to cut the speed down to 10.
  SetVelocity({40, 0});
  Release(Sky(1));
  EXPECT_LE(Speed(), 10.01f);
}

TEST_F(VehicleTest, OnlyAQuickShoveAlongItsWayRevsIt) {
  StartDriving();
  const SceneObject& rev = *Vehicle().GetSceneObject().FindChild("Audio")->FindChild("EngineRev");
  Vehicle().SetPosition({50, 0});
  Wait(1);
  Press(Middle());
  // Without physics steps it keeps the speed that it is given.
  Time::SetFixedStep(10);
  const struct {
    float Speed, Shove;
    bool Revs;
  } cases[] = {{5, 0.2f, false}, {-5, 0.4f, false}, {5, 0.4f, true}};
  // The shoves are too short, against the motion, and both long enough and along it. The one that
  // revs comes last, so a sound source it leaves behind cannot spoil the others.
  for (auto [speed, shove, revs] : cases) {
    auto& drag = Vehicle().GetRigidbodyDrag();
    SetVelocity({speed, 0});
    // The shove is added to where the finger is now, so each case is measured from the end of the
    // one before.
    Move(drag.ScreenToWorld(drag.GetTouch()->GetPosition()).XY() + Vector2(shove, 0));
    EXPECT_EQ(rev.GetComponent<AudioSource>() != nullptr, revs) << speed << " " << shove;
  }
}

TEST_F(VehicleTest, NeverLeavesTheRoadByGasOrByAFinger) {
  StartDriving();
  Press(Sky(0));
  Wait(3);
  EXPECT_NEAR(Vehicle().GetBounds().Min().X, -3, 0.25);
  Release(Sky(0));

  Vehicle().SetPosition({195, 0});
  Wait(1);
  Press(Middle());
  Move(Sky(1));
  Wait(3);
  EXPECT_NEAR(Vehicle().GetBounds().Max().X, 200, 0.25);
}

TEST_F(VehicleTest, GetsGasBeforeTheRoadIsMeasured) {
  BuildScene();
  Vehicle().SetPosition({5, 0});
  // No frame has run since the scene was built. The full 1 is expected, as otherwise the vehicle
  // could not start.
  EXPECT_EQ(Vehicle().GetDrivableAreaMultiplier(1), 1);
}

TEST_F(VehicleTest, HoldsOnAGentleSlopeAndRollsDownASteepOne) {
  StartDriving("[[-20, 0], [10, 0], [30, 1], [50, 6], [220, 6]]");
  // The road rises 0.05 for each unit here and 0.25 at 45, where the vehicle must roll back.
  Vehicle().SetPosition({20, 0.6f});
  Wait(2);
  EXPECT_NEAR(Speed(), 0, 0.01);
  Vehicle().SetPosition({45, 5});
  Wait(2);
  EXPECT_LT(Speed(), -2);
}

struct Counter : Referable {
  void Count() { ++Times; }
  int Times = 0;
};

TEST_F(VehicleTest, TellsOfATapButNotOfADrag) {
  StartDriving();
  Counter taps;
  Vehicle().GetBody().OnVehicleBodyTapped.Add<&Counter::Count>(taps);
  Tap(Middle());
  Tap(Sky(0.5f));
  Vector2 position = Middle();
  Press(position);
  Move(position + Vector2(0, 0.4f));
  // The finger ends where it began, so comparing only the two ends would take this for a tap.
  Move(position);
  RunFrames();
  Release(position);
  EXPECT_EQ(taps.Times, 1);
}

TEST_F(VehicleTest, ParkedItStaysThereWhateverTheChildDoes) {
  StartDriving();
  auto& pilot = *Vehicle().GetComponent<AutoPilot>();
  pilot.DriveTo({6, 0});
  RunUntil([&] { return pilot.IsDriveToComplete(); });
  Press(Sky(0.99f));
  Press(Middle(), 2);
  Move(Sky(0.5f), 2);
  Vehicle().GetSquish().Trigger();
  Wait(2);
  EXPECT_EQ(Motor().GetState(), VehicleMotorState::Off);
  EXPECT_NEAR(Vehicle().GetPosition().X, 6, 0.2);

  // Pushed away, it comes back.
  Vehicle().SetPosition({9, 0});
  // Gives the autopilot time to notice the push. Otherwise the wait below could end at once on the
  // old answer.
  Wait(0.1f);
  RunUntil([&] { return pilot.IsDriveToComplete(); });
  EXPECT_NEAR(Vehicle().GetPosition().X, 6, 0.2);
}

TEST_F(VehicleTest, TheMeasuringRunsEndAndGiveTheVehicleBack) {
  StartDriving();
  auto& pilot = *Vehicle().GetComponent<AutoPilot>();
  for (auto run : {&AutoPilot::TestMaxSpeedBraking, &AutoPilot::TestMaxSpeedCoasting}) {
    TaskHandle task = pilot.StartTask((pilot.*run)());
    RunUntil([&] { return !task.IsRunning(); });
    EXPECT_GT(Vehicle().GetPosition().X, 20);
    // The runs must hand the vehicle back, so that a finger can drag it again.
    EXPECT_TRUE(Vehicle().GetRigidbodyDrag().IsEnabled());
  }
}

TEST_F(VehicleTest, TheTrunkTakesTheShortWayAndTurnsBackFromWhereItIs) {
  Build("{Angle: 350, Components: {Kestrow.Driving.VehicleTrunk: {ClosedRotation: 350, OpenRotation: 10}}}");
  auto& trunk = Get<VehicleTrunk>();
  trunk.Open(true);
  for (int frame = 0; frame < 150; ++frame) {
    if (frame == 50) trunk.Close(true);
    RunFrames();
    // From 350 to 10 the short way is 20 degrees through 0. The long way would pass 180 and fail,
    // while 40 leaves room for some overshoot.
    ASSERT_LT(std::abs(DeltaAngle(0, trunk.GetTransform().GetAngle())), 40);
  }
  EXPECT_EQ(trunk.GetState(), VehicleTrunkState::Closed);
  EXPECT_NEAR(trunk.GetTransform().GetAngle(), 350, 0.01);
}

}  // namespace
}  // namespace Kestrow::Driving
